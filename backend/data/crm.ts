/*
 * Fills the CRM tables of business 1 with linked sample rows, dated relative to `present`. Tags
 * and services come first, because customers, the package and job lines store their ids; notes,
 * follow-ups, jobs and invoices then refer to the customers. Simple rows go straight into `state`,
 * while jobs and invoices are made by the functions of rules/crm.ts, with `travel` called
 * beforehand so that they run at a time in the past. Job statuses and invoice payments are then
 * written onto the objects those functions return.
 */
import type { Backend } from '../backend.ts';
import { at, day, dayOf, hour, wall } from '../clock.ts';
import { addInvoice, addJob, customerFor, figures, invoiceOf } from '../rules/crm.ts';
import { newId } from '../state.ts';
import { jobSteps, type CrmCustomer, type CrmLine, type JobStatus } from '../tables/crm.ts';
import { say, type Text } from '../words.ts';
import { accountId, businessId, servicemanId } from './people.ts';

/** Adds the CRM of the first business: customers, services, jobs and invoices. */
export function addCrm(backend: Backend, travel: (time: number) => void, present: number) {
  const { state } = backend;
  const provider_id = businessId(1);
  // Gives the fields that the directly added rows share. The age is in days before `present`, so
  // `row(300)` is older than `row(20)`; tags and services get high ages so that they exist before
  // the customers and jobs that use them.
  const row = (ago = 60) => ({ id: newId(), provider_id, created_at: at(present - ago * day) });

  // Returns the id alone, since customers keep their tags as a list of ids.
  const tag = (name: Text, color: string, is_default = false) =>
    state.crmTags.add({ ...row(300), name, color, is_default }).id;
  const regular = tag(say('নিয়মিত', 'Regular'), '#00A34C', true);
  const important = tag(say('ভিআইপি', 'VIP'), '#FF9900', true);
  const office = tag(say('অফিস', 'Office'), '#2F4E8C');
  const late = tag(say('দেরিতে টাকা দেন', 'Pays late'), '#C62828');

  // Returns the whole row, because job lines need the name as well as the id.
  const service = (name: Text, price: number, unit: Text | null = null, tax_percent = 5, is_active = true) =>
    state.crmServices.add({ ...row(280), name, description: null, unit, price, tax_percent, is_active });
  const cleaning = service(say('অফিস পরিষ্কার', 'Office cleaning'), 3500, say('দিন', 'day'));
  const carpet = service(say('কার্পেট ধোয়া', 'Carpet wash'), 25, say('বর্গফুট', 'square foot'));
  const tank = service(say('পানির ট্যাংক পরিষ্কার', 'Water tank cleaning'), 1200);
  service(say('জানালার পর্দা ধোয়া', 'Curtain wash'), 150, say('প্রতিটি', 'each'), 0, false);
  state.crmPackages.add({
    ...row(200),
    name: say('মাসিক অফিস প্যাকেজ', 'Monthly office package'),
    description: say('চার দিন পরিষ্কার ও একবার ট্যাংক', 'Four days of cleaning and one water tank'),
    price: 14_000,
    is_active: true,
    items: [
      { crm_service_id: cleaning.id, quantity: 4 },
      { crm_service_id: tank.id, quantity: 1 },
    ],
  });

  // These three already have an account, so their CRM record comes from `customerFor` instead of
  // the helper below. An account that is not found is skipped. The assignment replaces the whole
  // tag list of the record.
  for (const who of [1, 21, 22]) {
    const account = state.accounts.get(accountId(who));
    if (account) customerFor(backend, provider_id, account, 'marketplace').customer.tag_ids = [regular];
  }
  // Raised before it is used, so the first customer gets +8801811000101 and no two customers of
  // the helper share a number.
  let phone = 1_811_000_100;
  // `more` is spread last, so its fields win over the defaults. A customer without it is an
  // ordinary one at stage `customer` who came by phone.
  const customer = (name: Text, ago: number, more: Partial<CrmCustomer> = {}) =>
    state.crmCustomers.add({
      ...row(ago),
      name,
      phone: `+880${++phone}`,
      email: null,
      address: say('সড়ক ৪, বনানী, ঢাকা', 'Road 4, Banani, Dhaka'),
      area: say('বনানী', 'Banani'),
      company_name: null,
      customer_type: 'normal',
      stage: 'customer',
      source: 'phone',
      lead_status: null,
      tag_ids: [],
      user_id: null,
      ...more,
    });
  const bank = customer(say('শাহানা পারভীন', 'Shahana Parvin'), 220, {
    company_name: say('সবুজ সফটওয়্যার লিমিটেড', 'Sobuj Software Limited'),
    customer_type: 'corporate',
    email: 'office@sobuj.example',
    source: 'referral',
    tag_ids: [office, important],
  });
  const school = customer(say('হাবিবুর রহমান', 'Habibur Rahman'), 150, {
    company_name: say('আলোর পাঠশালা', 'Alor Pathshala'),
    customer_type: 'corporate',
    tag_ids: [office, late],
  });
  const flat = customer(say('রোজিনা খাতুন', 'Rozina Khatun'), 90, { source: 'walk_in', tag_ids: [regular] });
  const uncle = customer(
    say('বীর মুক্তিযোদ্ধা আলহাজ্ব মোহাম্মদ সিরাজুল ইসলাম ভূঁইয়া', 'Freedom fighter Alhaj Mohammad Sirajul Islam Bhuiyan'),
    40,
    { source: 'facebook' },
  );
  customer(say('জসিম উদ্দিন', 'Jasim Uddin'), 400, { stage: 'inactive' });
  // Fixes the stage to `lead` and asks for a `lead_status`, which stays null for the customers
  // made without this helper.
  const lead = (
    name: Text,
    ago: number,
    lead_status: CrmCustomer['lead_status'],
    source: CrmCustomer['source'],
  ) => customer(name, ago, { stage: 'lead', lead_status, source });
  lead(say('ক্যাফে মেঘমল্লার', 'Cafe Meghmallar'), 1, 'new', 'facebook');
  const quoted = lead(say('ডা. ফারজানা হক', 'Dr Farzana Haque'), 6, 'quoted', 'referral');
  lead(say('নূর জিম', 'Noor Gym'), 9, 'contacted', 'phone');
  lead(say('মিতালী হোস্টেল', 'Mitali Hostel'), 30, 'lost', 'other');

  const note = (of: CrmCustomer, body: Text, type: 'note' | 'instruction' | 'call', is_pinned = false) =>
    state.crmNotes.add({ ...row(20), customer_id: of.id, body, type, is_pinned });
  note(
    bank,
    say('চাবি দারোয়ানের কাছে। পঞ্চম তলা, লিফট ডান দিকে।', 'The guard has the key. Fifth floor, lift on the right.'),
    'instruction',
    true,
  );
  note(bank, say('দাম নিয়ে কথা হয়েছে, রাজি।', 'Talked about the price, agreed.'), 'call');
  note(flat, say('বাসায় বিড়াল আছে, দরজা বন্ধ রাখুন।', 'There is a cat, keep the door closed.'), 'instruction', true);

  // `due` counts days from `present`, and a negative one lies in the past. The time is 15:00
  // whatever the hour is now. With -3 and no `done`, the follow-up is three days late and still
  // open.
  const followUp = (of: CrmCustomer, due: number, text: Text, done = false) =>
    state.followUps.add({
      ...row(10),
      customer_id: of.id,
      due_at: `${dayOf(present + due * day)} 15:00:00`,
      channel: 'call',
      note: text,
      done_at: done ? wall(present + due * day) : null,
    });
  followUp(quoted, 0, say('দাম নিয়ে সিদ্ধান্ত জানতে চাইব', 'Ask about the quotation'));
  followUp(school, -3, say('বাকি টাকার কথা বলতে হবে', 'Talk about the open invoice'));
  followUp(uncle, 4, say('পরের মাসের কাজ ঠিক করা', 'Plan next month'));
  followUp(flat, -10, say('কেমন লাগল জানা', 'Ask how it was'), true);

  // Name and price are passed in and stored on the line, not looked up from the service. Work that
  // is not in the service list leaves `crm_service_id` null.
  const line = (
    name: Text,
    quantity: number,
    unit_price: number,
    crm_service_id: string | null = null,
  ): CrmLine => ({
    crm_service_id,
    crm_package_id: null,
    name,
    quantity,
    unit_price,
  });
  // Adds a job `days` from now through `addJob`, then brings it to `status` by hand. The clock
  // stays at the time of creation, so a caller that goes on to make an invoice has to travel
  // again.
  const job = (
    of: CrmCustomer,
    title: Text,
    days: number,
    status: JobStatus,
    items: CrmLine[],
    serviceman: number | null = 3,
  ) => {
    // A job is created two days before its date, but at least one day before `present`. For -70
    // that is 72 days ago; for 8 the minimum of 6 and -1 makes it yesterday.
    travel(present + Math.min(days - 2, -1) * day);
    const made = addJob(backend, {
      provider_id,
      customer_id: of.id,
      title,
      scheduled_at: `${dayOf(present + days * day)} ${days % 2 ? '10' : '14'}:00:00`,
      duration_minutes: 180,
      address: of.address,
      serviceman_id: serviceman === null ? null : servicemanId(serviceman),
      items,
      tax_percent: 5,
    });
    // Takes the steps after the first one up to and including `status`, so a job that stays at the
    // first step gets no further log entry. A cancelled job skips the steps in between.
    const steps =
      status === 'canceled' ? (['canceled'] as const) : jobSteps.slice(1, jobSteps.indexOf(status) + 1);
    for (const step of steps) {
      made.status = step;
      made.status_logs.push({
        status: step,
        changed_by_type: 'provider-admin',
        note: null,
        created_at: at(backend.now() + hour),
      });
    }
    return made;
  };
  // One day of cleaning and 120 square feet of carpet: 3500 + 120 × 25 = 6500 before tax.
  const office1 = [line(cleaning.name, 1, 3500, cleaning.id), line(carpet.name, 120, 25, carpet.id)];
  // Each invoice falls due 15 days after the work and is paid after 3. The job of 12 days ago is
  // thus due in 3 days, and as the third one (`index` 2) it is only half paid, which leaves an
  // open balance that is not yet late.
  for (const [index, days] of [-70, -40, -12].entries()) {
    const done = job(bank, say('মাসিক অফিস পরিষ্কার', 'Monthly office cleaning'), days, 'completed', office1);
    // `job` left the clock two days before the work, so it moves on to the day of the work before
    // the invoice is made.
    travel(present + days * day);
    const invoice = invoiceOf(backend, done);
    invoice.due_date = dayOf(present + (days + 15) * day);
    const { total } = figures(invoice);
    invoice.payments.push({
      id: newId(),
      amount: index === 2 ? Math.round(total / 2) : total,
      method: 'bank',
      reference: `CHQ-${4401 + index}`,
      paid_at: wall(present + (days + 3) * day),
    });
  }
  // The late case: 3 × 1200 = 3600 before tax, due ten days ago, with a single part payment of
  // 1000 an hour ago.
  const overdue = job(
    school,
    say('স্কুলের ট্যাংক পরিষ্কার', 'Water tanks of the school'),
    -25,
    'completed',
    [line(tank.name, 3, 1200, tank.id)],
    31,
  );
  travel(present - 25 * day);
  const overdueInvoice = invoiceOf(backend, overdue);
  overdueInvoice.due_date = dayOf(present - 10 * day);
  overdueInvoice.payments.push({
    id: newId(),
    amount: 1000,
    method: 'bkash',
    reference: null,
    paid_at: wall(present - hour),
  });
  job(flat, say('পুরো বাসা পরিষ্কার', 'The whole flat'), 0, 'on_the_way', [
    line(say('ডিপ ক্লিনিং', 'Deep cleaning'), 1, 4200),
  ]);
  // Passing null leaves the job without a serviceman; leaving the argument out would assign number
  // 3.
  job(
    uncle,
    say('ছাদ ও সিঁড়ি', 'Roof and stairs'),
    1,
    'processing',
    [line(say('পরিষ্কার', 'Cleaning'), 1, 1800)],
    null,
  );
  job(bank, say('মাসিক অফিস পরিষ্কার', 'Monthly office cleaning'), 8, 'pending', office1);
  job(school, say('মাঠের পাশের ঘর', 'Room beside the field'), -5, 'canceled', [
    line(say('পরিষ্কার', 'Cleaning'), 1, 900),
  ]);
  // The draft is made yesterday, for 4 × 1500 = 6000 before the ten percent discount. The clock is
  // still there when the function returns.
  travel(present - day);
  addInvoice(backend, {
    provider_id,
    customer_id: quoted.id,
    items: [line(say('চেম্বার পরিষ্কার', 'Cleaning of the practice'), 4, 1500)],
    discount_type: 'percent',
    discount_value: 10,
    tax_percent: 5,
    state: 'draft',
  });
}
