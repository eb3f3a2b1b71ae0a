/*
 * Gets an invoice to the customer or into its printable view. sendInvoice lets the provider pick a
 * channel: a link is handled here by shareLink, and the other channels go to the open invoice.
 * Sharing a link and printing both need an address that the invoice carries, and show a message
 * when there is none.
 */
import { Link, Mail, MessageCircle, MessageSquareText } from 'lucide-react';

import { openOutside } from '#/platform/links';
import { canShare, copyText, shareOutside } from '#/platform/share';
import type { CrmInvoice } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { pickOption } from '#/ui/fields/select-field';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { OpenInvoice } from './open-invoice';

/** Asks how to send the invoice to the customer, and sends it. */
export async function sendInvoice(open: OpenInvoice, invoice: CrmInvoice) {
  const email = invoice.customer?.email;
  const chosen = await pickOption(
    [
      {
        value: 'whatsapp' as const,
        label: t('crm_channel_whatsapp'),
        icon: <MessageCircle size={20} aria-hidden className="text-accent" />,
      },
      {
        value: 'sms_device' as const,
        label: t('crm_channel_sms_device'),
        icon: <MessageSquareText size={20} aria-hidden className="text-accent" />,
      },
      {
        value: 'email' as const,
        label: t('crm_channel_email'),
        note: email,
        icon: <Mail size={20} aria-hidden className="text-accent" />,
      },
      {
        value: 'link' as const,
        label: t('crm_share_link'),
        icon: <Link size={20} aria-hidden className="text-accent" />,
      },
    ],
    { title: t('crm_send_invoice') },
  );
  // Values other than 'link' reach open.send unchanged, so a new option must be one that it
  // accepts. Without a choice, nothing is sent.
  if (chosen?.value === 'link') await shareLink(invoice);
  else if (chosen) await open.send(chosen.value);
}

/**
 * Tries sharing first, then the clipboard, and at last shows the link in a dialog as selectable
 * text, so that it can still be copied by hand.
 */
async function shareLink({ invoiceNo = '', total, shareUrl }: CrmInvoice) {
  if (!shareUrl) return showMessage(t('crm_no_share_link'));
  const text = `${invoiceNo} — ${PriceConverter.exactly(total)}`;
  if (canShare()) await shareOutside({ title: invoiceNo, text, url: shareUrl });
  else if (await copyText(`${text}\n${shareUrl}`)) showMessage(t('crm_link_copied'), { type: 'success' });
  else
    navigator.dialog(<p className="px-5 pt-2 pb-5 wrap-anywhere select-all">{shareUrl}</p>, { title: text });
  return undefined;
}

/** Opens the invoice in its printable form. */
export function printInvoice({ printUrl, shareUrl }: CrmInvoice) {
  // An empty printUrl counts as missing. Then the parameter is added to shareUrl: "inv" becomes
  // "inv?download=pdf", but "inv?a=1" becomes "inv?a=1&download=pdf", as a second "?" would not
  // start a new parameter.
  const address = printUrl || (shareUrl && `${shareUrl}${shareUrl.includes('?') ? '&' : '?'}download=pdf`);
  if (!address) showMessage(t('crm_no_share_link'));
  else if (!openOutside(address)) showMessage(t('crm_could_not_open'));
}
