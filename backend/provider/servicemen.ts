/*
 * Manages a business's servicemen, each made of a serviceman row and a login account joined by
 * user_id. Requests reach a serviceman through team, which leaves out other businesses' and
 * deleted ones, so their ids give 404. Adding and editing share readForm, which validates the
 * fields before either table changes.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { newAccount } from '../data/people.ts';
import { servicemanItem, servicemanView } from '../records/people.ts';
import { Paths } from '../service.ts';
import { changePassword, checkFree, identityType, newPassword } from '../shared/sign-in.ts';
import { newId, type Account, type Serviceman } from '../state.ts';
import { filesOf, store, storedFile } from '../uploads.ts';
import { say } from '../words.ts';
import { workOf } from './account.ts';

export const providerServicemen = new Paths('/api/v1/provider');
const { get, post, put, delete: remove } = providerServicemen;

const team = ({ state, business }: Ask) =>
  state.servicemen.all((man) => man.provider_id === business.id && !man.deleted_at);
const own = (ask: Ask, id: string) => team(ask).find((man) => man.id === id) ?? refuse(404);
const accountOf = ({ state }: Ask, man: Serviceman) => state.accounts.get(man.user_id) ?? refuse(404);

get('/serviceman', (ask) => {
  const status = ask.query('status');
  // Any status other than active, all or '' selects the accounts that are switched off.
  const rows = team(ask).filter(
    (man) =>
      status === '' || status === 'all' || accountOf(ask, man).is_active === (status === 'active' ? 1 : 0),
  );
  return ok(ask.page(rows, (man) => servicemanItem(ask.state, man)));
});

get('/serviceman/:id', (ask) => {
  const man = own(ask, ask.param('id'));
  return ok({ ...servicemanView(ask.state, man, true), bookings_count: workOf(ask, man.id) });
});

function readForm(ask: Ask, account?: Account): Partial<Account> {
  const images = filesOf(ask, 'identity_images').map((file) => store(ask, file));
  // The value is discarded; the call is here to refuse a form without a phone.
  ask.needed('phone');
  // With an account given, newly sent identity images are added after its existing ones, and the
  // old picture stays unless another is sent.
  return {
    first_name: ask.needed('first_name'),
    last_name: ask.text('last_name'),
    phone: checkFree(ask, 'phone', account),
    email: checkFree(ask, 'email', account),
    identification_type:
      identityType(ask) ??
      refuseField('identity_type', say('পরিচয়পত্র বেছে নিন', 'Choose an identity document')),
    identification_number: ask.needed('identity_number'),
    identification_images: [...(account?.identification_images ?? []), ...images],
    picture: storedFile(ask, 'profile_image') ?? account?.picture ?? null,
  };
}

post('/serviceman', (ask) => {
  const { business, state, now } = ask;
  const limit = business.crm.serviceman_limit;
  // A limit of 0 means no limit. With a limit of 3, a fourth serviceman is refused; deleted ones
  // don't count, as team omits them.
  if (limit > 0 && team(ask).length >= limit) {
    refuse(403, say('আর সার্ভিসম্যান যোগ করা যায় না', 'You have reached the limit of servicemen'));
  }
  // The form and password are read before anything is added, so a refusal leaves no account
  // without a serviceman row. The account comes first because that row needs its id.
  const form = readForm(ask);
  const account = state.accounts.add(
    newAccount(now, {
      id: newId(),
      user_type: 'provider-serviceman',
      password: newPassword(ask),
      phone_verified_at: at(now),
      ...form,
    }),
  );
  state.servicemen.add({
    id: newId(),
    provider_id: business.id,
    user_id: account.id,
    created_at: at(now),
    updated_at: at(now),
    deleted_at: null,
  });
  return ok(null, 'default_store_200');
});

post('/serviceman/:id', (ask) => {
  const account = accountOf(ask, own(ask, ask.param('id')));
  // Read before the password changes, so a refused form leaves the old password in place. An empty
  // password means no change.
  const form = readForm(ask, account);
  if (ask.text('password') !== '') changePassword(ask, account);
  Object.assign(account, form, { updated_at: at(ask.now) });
  return ok(null, 'default_update_200');
});

/**
 * All ids are resolved before the callers' loops begin, so one unknown id refuses the request with
 * nobody changed.
 */
const chosen = (ask: Ask) => ask.request.query.getAll('serviceman_id[]').map((id) => own(ask, id));

put('/serviceman/status/update', (ask) => {
  // Flips each account's state instead of setting a requested one, so sending the same request
  // again undoes it.
  for (const man of chosen(ask)) {
    const account = accountOf(ask, man);
    if (account.is_active) ask.backend.administration.switchOff(account);
    else account.is_active = 1;
  }
  return ok(null);
});

remove('/serviceman/delete', (ask) => {
  for (const man of chosen(ask)) {
    // The row stays in the table and deleted_at hides it from team. The account is switched off
    // separately, as it is a row of its own.
    man.deleted_at = at(ask.now);
    ask.backend.administration.switchOff(accountOf(ask, man));
  }
  return ok(null, 'default_delete_200');
});
