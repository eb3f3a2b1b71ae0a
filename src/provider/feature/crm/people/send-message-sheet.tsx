import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { changeCrm } from '#/shared/crm/crm-answer';
import { type CrmCustomer, type SendChannel, sendChannels } from '#/shared/crm/crm-models';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t, texts, translate } from '#/ui/texts';

import { handOver } from '../hand-over';
import { SheetWriting } from '../kept-writing';
import { PvCrmRepo } from '../pv-crm-repo';
import { inLanguage, PvCrmTemplatesController } from './templates-controller';

interface About {
  /** What the message is about, such as a "job". */
  relatedType?: string;
  relatedId?: string | undefined;
  /** The key of the template to begin with. */
  template?: string;
}

/** Writes to a customer by WhatsApp, SMS or mail. */
export const openMessageSheet = (customer: CrmCustomer, about: About = {}) =>
  navigator.sheet(<MessageSheet customer={customer} about={about} />, { title: t('crm_send_message') });

interface MessageSheetProps {
  customer: CrmCustomer;
  about: About;
}

/** Stands for a message without a template. */
const custom = 'custom';

const MessageSheet = observer(function MessageSheet({ customer, about }: MessageSheetProps) {
  const layer = useLayer();
  const form = useRef<HTMLFormElement>(null);
  const templates = find(PvCrmTemplatesController);
  const [channel, setChannel] = useState<SendChannel>(customer.phone ? 'whatsapp' : 'email');
  const [writing] = useState(
    () =>
      new SheetWriting(`message ${customer.id} ${about.relatedId ?? ''}`, {
        template: about.template ?? custom,
        subject: '',
        body: '',
      }),
  );
  const { template, subject, body } = writing.values;
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);

  const fill = (text: string) =>
    text
      .replaceAll('{customer_name}', () => customer.name ?? '')
      .replaceAll('{provider_name}', () => find(PvUserProfileController).providerInfo?.companyName ?? '');
  const wordsOf = (key: string) => {
    const found = templates.find(key);
    return found && { subject: fill(inLanguage(found.subject)), body: fill(inLanguage(found.body)) };
  };
  const choose = (key: string) => writing.write({ template: key, ...wordsOf(key) });
  const begin = useEffectEvent(async () => {
    await templates.getTemplates();
    if (about.template) writing.suggest({ ...wordsOf(about.template) });
  });
  useEffect(() => void begin(), []);

  const send = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (!body.trim()) return focusFirstError(form.current);
    if (busy) return undefined;
    setBusy(true);
    const text = fill(body.trim());
    const answer = await changeCrm(
      find(PvCrmRepo).sendCustomerMessage(customer.id ?? '', {
        channel,
        template,
        subject: fill(subject.trim()),
        body: text,
        related_type: about.relatedType ?? null,
        related_id: about.relatedId ?? null,
        lang: texts.language,
      }),
    );
    setBusy(false);
    if (!answer || !handOver(channel, answer, { phone: customer.phone, text })) return undefined;
    writing.forget();
    layer.close();
    return undefined;
  };

  const isReachable = Boolean(channel === 'email' ? customer.email : customer.phone);
  const options = [
    { value: custom, label: t('crm_tpl_custom') },
    ...(templates.templates.value ?? []).map(({ key = '', name }) => ({
      value: key,
      label: inLanguage(name) || translate(`crm_tpl_${key}`),
    })),
  ];
  return (
    <form
      ref={form}
      noValidate
      onSubmit={(event) => void send(event)}
      className="flex flex-col gap-4 px-5 pt-3 pb-5"
    >
      <div role="group" aria-label={t('crm_channel')}>
        <div className="flex flex-wrap gap-2">
          {sendChannels.map((value) => (
            <Chip key={value} chosen={channel === value} onClick={() => setChannel(value)}>
              {t(`crm_channel_${value}`)}
            </Chip>
          ))}
        </div>
        {!isReachable && (
          <p className="text-danger text-small mt-2">
            {t(channel === 'email' ? 'crm_no_email' : 'crm_no_phone')}
          </p>
        )}
      </div>
      <SelectField label={t('crm_template')} value={template} options={options} onChange={choose} />
      {channel === 'email' && (
        <TextField
          label={t('crm_subject')}
          value={subject}
          onChange={(text) => writing.write({ subject: text })}
        />
      )}
      <TextField
        starred
        rows={6}
        label={t('crm_message')}
        value={body}
        onChange={(text) => writing.write({ body: text })}
        error={checked && !body.trim() ? t('crm_required') : undefined}
        hint={t('crm_placeholders_hint')}
      />
      <Button type="submit" wide busy={busy}>
        {t('crm_send')}
      </Button>
    </form>
  );
});
