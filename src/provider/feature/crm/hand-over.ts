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
  /** Stands in where the server gives no text. */
  text?: string | undefined;
  /** Where it leads, as far as the app knows: the server's own link may be newer. */
  link?: string | undefined;
}

/** Where another app takes the message over. */
function linkTo(channel: SendChannel, phones: string, message: string) {
  const phone = firstNumber(phones);
  const { international } = readPhone(phone, usualDialCode());
  const number = (international || phone).replace(/\D/g, '');
  const words = encodeURIComponent(message);
  return channel === 'whatsapp' ? `https://wa.me/${number}?text=${words}` : `sms:${phone}?body=${words}`;
}

/**
 * Ends the sending of a message that the server has recorded. It sends mails itself; for all else another app opens, which
 * a browser may hold back so long after the tap: the message then offers it once more.
 */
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
  showMessage(t('crm_message_ready'), { type: 'success', action: { label: t('crm_open_app'), run: open } });
  return true;
}
