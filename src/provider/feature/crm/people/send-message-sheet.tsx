/*
 * Opens a form for writing to a customer, with text that is typed or taken from a template.
 * `wordsOf` turns a template into subject and body, both when the draft is created and when
 * another template is selected. On sending, the message first goes to the repo; once `changeCrm`
 * reports success, `handOver` gets the channel, the server's answer and the final text. The
 * placeholders for the customer's and the provider's name are filled in on the device.
 */
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { changeCrm } from '#/shared/crm/change-crm';
import { type CrmCustomer, sendChannels } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { useDraft } from '#/shared/form/use-draft';
import { ChipChoice } from '#/ui/fields/chip-choice';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, texts, serverWord } from '#/ui/texts';

import { handOver } from '../hand-over';
import { PvCrmRepo } from '../pv-crm-repo';
import { inLanguage, PvCrmTemplatesController } from './templates-controller';

interface About {
  /** Kind of record that the message is about, such as "job". */
  relatedType?: string;
  /**
   * Sent with the message and also part of the draft's name, so messages to one customer about two
   * different records keep separate drafts.
   */
  relatedId?: string | undefined;
  /** Key of the template whose text is filled in at first. */
  template?: string;
}

/** Opens a form to write to a customer by WhatsApp, SMS or e-mail. */
export const openMessageSheet = (customer: CrmCustomer, about: About = {}) =>
  navigator.sheet(<MessageSheet customer={customer} about={about} />, { title: t('crm_send_message') });

/** Value of the template field for a message that uses no template. */
const custom = 'custom';

class MessageForm extends Fields<{
  channel: (typeof sendChannels)[number];
  template: string;
  subject: string;
  body: string;
}> {}

interface MessageSheetProps {
  customer: CrmCustomer;
  about: About;
}

const MessageSheet = observer(function MessageSheet({ customer, about }: MessageSheetProps) {
  const { id = '', name = '', phone, email } = customer;
  const templates = find(PvCrmTemplatesController);
  // The names are given as functions because a plain replacement string treats `$` specially: a
  // name containing `$&` would insert the placeholder again. Without a company name, the
  // placeholder becomes empty.
  const fill = (text: string) =>
    text
      .replaceAll('{customer_name}', () => name)
      .replaceAll('{provider_name}', () => find(PvUserProfileController).providerInfo?.companyName ?? '');
  // Gives undefined if no template has the key. Spreading that adds nothing, so switching to such
  // a key leaves the subject and body already written as they are.
  const wordsOf = (key: string) => {
    const found = templates.find(key);
    return found && { subject: fill(inLanguage(found.subject)), body: fill(inLanguage(found.body)) };
  };
  // Builds the first values. The words of the template come last in the object, so they replace
  // the empty subject and body.
  const draft = useDraft(`crm message ${id} ${about.relatedId ?? ''}`, async () => {
    const { template = custom } = about;
    const loaded = templates.getTemplates();
    // The templates are requested in any case, but the form waits for them only if it has to start
    // with the text of one. Otherwise it can open at once and the options follow when they arrive.
    if (about.template) await loaded;
    // Without a phone number the form starts with e-mail, even if there is no address either; the
    // form then shows that it is missing.
    const channel = phone ? 'whatsapp' : 'email';
    return new MessageForm({ channel, template, subject: '', body: '', ...wordsOf(template) });
  });

  const send = async ({ values }: MessageForm) => {
    const { channel, template } = values;
    // Filled again because the user may have typed a placeholder by hand. The same finished text
    // is sent to the server and handed over.
    const body = fill(values.body.trim());
    const request = find(PvCrmRepo).sendCustomerMessage(id, {
      channel,
      template,
      subject: fill(values.subject.trim()),
      body,
      related_type: about.relatedType ?? null,
      related_id: about.relatedId ?? null,
      lang: texts.language,
    });
    const outcome = await changeCrm(request);
    // `request` was already sent above; waiting for it again gives the same answer and doesn't
    // send the message twice. Any outcome other than true is returned as it is, without a
    // handover.
    return outcome === true ? handOver(channel, await request, { phone, email, text: body }) : outcome;
  };

  // Writing without a template comes first and is there even before the templates have loaded. A
  // template without a name in the user's language is labelled by its key.
  const options = [
    { value: custom, label: t('crm_tpl_custom') },
    ...(templates.templates.value ?? []).map(({ key = '', name }) => ({
      value: key,
      label: inLanguage(name) || serverWord('crm_tpl', key),
    })),
  ];
  return (
    <SheetForm
      draft={draft}
      send={send}
      button={t('crm_send')}
      isComplete={({ values }) => values.body.trim() !== ''}
    >
      {(form, checked) => {
        const { channel, template, body } = form.values;
        // E-mail needs an address, and the other channels need a phone number.
        const isReachable = Boolean(channel === 'email' ? email : phone);
        return (
          <>
            <div>
              <ChipChoice
                label={t('crm_channel')}
                options={sendChannels.map((value) => ({ value, label: t(`crm_channel_${value}`) }))}
                value={channel}
                onChange={(channel) => form.write({ channel })}
              />
              {!isReachable && (
                <p className="text-danger text-small mt-2">
                  {t(channel === 'email' ? 'crm_no_email' : 'crm_no_phone')}
                </p>
              )}
            </div>
            <SelectField
              label={t('crm_template')}
              value={template}
              options={options}
              onChange={(key) => form.write({ template: key, ...wordsOf(key) })}
            />
            {channel === 'email' && <TextField label={t('crm_subject')} {...form.field('subject')} />}
            <TextField
              starred
              rows={6}
              label={t('crm_message')}
              {...form.field('body')}
              error={checked && !body.trim() ? t('crm_required') : undefined}
              hint={t('crm_placeholders_hint')}
            />
          </>
        );
      }}
    </SheetForm>
  );
});
