/*
 * Lists the message templates and prepares a message to a customer for sharing. The template texts
 * are narrowed to their en and bn versions, so other fields of a template stay out of the reply.
 */
import { ok } from '../../answer.ts';
import { templates } from '../../data/templates.ts';
import { Paths } from '../../service.ts';
import type { Words } from '../../words.ts';
import { own } from './own-rows.ts';

export const crmMessages = new Paths('/api/v1/provider/crm');
const { get, post } = crmMessages;

const both = ({ en, bn }: Words) => ({ en, bn });

get('/message-templates', () =>
  ok(
    templates.map(({ key, name, subject, body }) => ({
      key,
      name: both(name),
      subject: both(subject),
      body: both(body),
    })),
  ),
);

// The server sends only e-mails. The provider's phone sends all other messages.
post('/customers/:id/message', (ask) => {
  const customer = own(ask, ask.state.crmCustomers);
  // E-mail to a customer without an address is the one case reported as 'failed'.
  const failed = ask.needed('channel') === 'email' && !customer.email;
  return ok({
    share_text: ask.needed('body'),
    phone: customer.phone,
    share_url: null,
    status: failed ? 'failed' : 'sent',
  });
});
