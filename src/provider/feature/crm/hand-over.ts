import { openOutside } from '#/platform/links';
import type { Answer } from '#/shared/api/answer';
import type { SendChannel } from '#/shared/crm/crm-models';
import { firstNumber } from '#/shared/phone/call';
import { usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

const Share = record({ shareText: text, shareUrl: text, phone: text, status: text });

interface Written {
  phone: string | undefined;
  email: string | undefined;
  /** Text of the message to the customer, if the server returns none. */
  text?: string | undefined;
  /** Link to the customer's invoice. Only used if the response contains none. */
  link?: string | undefined;
}

/** Returns the URL that opens WhatsApp or the SMS app with the message. */
function linkTo(channel: SendChannel, phones: string, message: string) {
  const phone = firstNumber(phones);
  const { international } = readPhone(phone, usualDialCode());
  const number = (international || phone).replace(/\D/g, '');
  const words = encodeURIComponent(message);
  return channel === 'whatsapp' ? `https://wa.me/${number}?text=${words}` : `sms:${phone}?body=${words}`;
}

/** Opens WhatsApp or the SMS app with the message. E-mails are sent by the server. */
export function handOver(
  channel: SendChannel,
  answer: Answer,
  { phone = '', email, text: own, link }: Written,
) {
  const { shareText, shareUrl, phone: known, status } = Share.fromJson(answer.content);
  if (channel === 'email') {
    const isLost = status === 'failed' || /fail/.test(answer.code ?? '');
    if (isLost) showMessage(t(email ? 'crm_email_failed' : 'crm_nowhere_to_mail'));
    else showMessage(t('crm_email_sent'), { type: 'success' });
    return !isLost;
  }
  const address = linkTo(channel, known || phone, shareText || own || shareUrl || link || '');
  const open = () => {
    if (!openOutside(address)) showMessage(t('crm_could_not_open'));
  };
  open();
  // Browsers may refuse to open an app after a slow request, so add a button.
  showMessage(t('crm_message_ready'), { type: 'success', action: { label: t('crm_open_app'), run: open } });
  return true;
}
