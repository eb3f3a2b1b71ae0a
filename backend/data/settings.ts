/*
 * Fills the given state with plans, packages, bonuses, payment methods and add-ons. Plan benefits
 * and plan questions are assigned whole, while the rest goes row by row into tables through small
 * local helpers that supply the repeated fields. Ids come from a kind plus a short name, and
 * add-ons refer to categories through the same id function that the catalogue uses. Dates are
 * counted from the now that is passed in, so they move with the time of the call.
 */
import { at, day, dayOf } from '../clock.ts';
import type { State } from '../state.ts';
import type { Feature } from '../tables/money.ts';
import { say, type Text } from '../words.ts';
import { sampleId } from './ids.ts';
import { categoryId } from './shop.ts';

/**
 * Callers can work out a package id from its short name instead of looking the row up. This relies
 * on sampleId giving the same id for the same pair.
 */
export const packageId = (name: string) => sampleId('package', name);
export const planId = (name: string) => sampleId('plan', name);
export const methodId = (name: string) => sampleId('method', name);

/**
 * The type checks that each entry is a Feature, not that the list is complete. An entry added here
 * reaches the growth and unlimited packages below, but not the start package, which names its own
 * four.
 */
const allFeatures: Feature[] = [
  'booking',
  'category',
  'bidding',
  'chat',
  'review',
  'service_request',
  'advertisement',
  'reports_&_analytics',
];

/** Adds what the administration has set up, such as plans, bonuses and ways to pay. */
export function addSettings(state: State, now: number) {
  // Shared by the packages and the bonus; the other rows added here carry no dates.
  const dates = { created_at: at(now - 200 * day), updated_at: at(now - 40 * day) };

  // Assignment replaces whatever benefits the state held before.
  state.planBenefits = {
    discount: { status: 1, discount: 5, up_to_amount: 200, min_order_status: 1, min_order_amount: 1000 },
    coupon: { status: 1 },
    service_fee: {
      status: 1,
      type: say('বিনা সার্ভিস চার্জ', 'no service charge'),
      label: say('সার্ভিস চার্জে ছাড়', 'Service charge off'),
      discount_percent: 100,
      min_booking_status: 1,
      min_booking_amount: 300,
    },
  };
  // Ids and priorities are written by hand, so a new question needs its own of both.
  state.planFaqs = [
    {
      id: '1',
      question: say('কখন চালু হয়?', 'When does it start?'),
      answer: say('কেনার সঙ্গে সঙ্গে।', 'As soon as you buy it.'),
      priority: 1,
    },
    {
      id: '2',
      question: say('নিজে থেকে টাকা কাটে?', 'Is it renewed by itself?'),
      answer: say(
        'না। মেয়াদ শেষে আপনি চাইলে আবার কিনবেন।',
        'No. When it ends you decide whether to buy it again.',
      ),
      priority: 2,
    },
  ];
  // The id is derived from name, so each call needs a different one.
  const plan = (
    name: string,
    plan_name: Text,
    type: 'paid' | 'trial',
    duration_days: number,
    price: number,
  ) => state.customerPlans.add({ id: planId(name), plan_name, type, duration_days, price, is_active: 1 });
  // The length stands both in the title and in duration_days; change them together.
  plan('trial', say('৭ দিন বিনা মূল্যে', '7 days free'), 'trial', 7, 0);
  plan('month', say('মাসিক প্রো', 'Pro monthly'), 'paid', 30, 149);
  // Twelve monthly plans would cost 12 × 149 = 1788 for 360 days, against 1299 here for 365.
  plan('year', say('বার্ষিক প্রো', 'Pro yearly'), 'paid', 365, 1299);

  // The two limits are strings because a package may hold the word 'unlimited' instead of a
  // number.
  const bundle = (
    name: string,
    title: Text,
    description: Text,
    price: number,
    duration: number,
    feature_list: Feature[],
    booking: string,
    category: string,
  ) =>
    state.packages.add({
      id: packageId(name),
      name: title,
      description,
      price,
      duration,
      is_active: 1,
      feature_list,
      feature_limit: { booking, category },
      ...dates,
    });
  bundle(
    'start',
    say('শুরু', 'Start'),
    say('একা যাঁরা কাজ করেন তাঁদের জন্য', 'For those who work alone'),
    499,
    30,
    ['booking', 'category', 'chat', 'review'],
    '30',
    '5',
  );
  // Features are chosen by leaving one out, which gives seven of the eight now listed.
  bundle(
    'growth',
    say('বৃদ্ধি', 'Growth'),
    say('ছোট দলের জন্য, প্রস্তাব ও বিজ্ঞাপনসহ', 'For small teams, with bids and advertisements'),
    1299,
    30,
    allFeatures.filter((feature) => feature !== 'reports_&_analytics'),
    '150',
    '15',
  );
  // Passes the allFeatures array itself, not a copy, so changing this list in place could change
  // the constant too.
  bundle(
    'unlimited',
    say('সীমাহীন', 'Unlimited'),
    say('বড় প্রতিষ্ঠানের জন্য, সব সুবিধাসহ', 'For established businesses, with everything'),
    9999,
    365,
    allFeatures,
    'unlimited',
    'unlimited',
  );

  // The period runs from 10 days before now to 50 days after it, so the bonus is current whenever
  // the data is built. Amounts are passed as strings.
  const bonus = (
    name: string,
    title: Text,
    text: Text,
    type: 'percent' | 'amount',
    amount: string,
    least: string,
    most: string,
  ) =>
    state.bonuses.add({
      id: sampleId('bonus', name),
      bonus_title: title,
      short_description: text,
      bonus_amount_type: type,
      bonus_amount: amount,
      minimum_add_amount: least,
      maximum_bonus_amount: most,
      start_date: dayOf(now - 10 * day),
      end_date: dayOf(now + 50 * day),
      is_active: 1,
      ...dates,
    });
  // By these terms, adding 1000 earns 100, and the ceiling of 300 is reached at 3000. The
  // description repeats the figures and must change with them.
  bonus(
    'ten',
    say('ওয়ালেটে ১০% বোনাস', '10% wallet bonus'),
    say('১০০০ টাকা বা বেশি যোগ করলে, সর্বোচ্চ ৩০০ টাকা', 'When you add 1000 taka or more, up to 300 taka'),
    'percent',
    '10.00',
    '1000.00',
    '300.00',
  );

  // Without "as const" these values would widen to string and number and no longer fit the literal
  // field types. Spread first in a field, they can be overridden by what follows, as the account
  // number and the branch do.
  const bank = { input_type: 'text' as const, is_required: 1 as const };
  state.withdrawMethods.add({
    id: methodId('mobile'),
    method_name: say('বিকাশ', 'bKash'),
    is_default: 1,
    is_active: 1,
    method_fields: [
      {
        input_type: 'phone',
        input_name: 'account_number',
        placeholder: say('বিকাশ নম্বর', 'bKash number'),
        is_required: 1,
      },
    ],
  });
  // Only one withdrawal method here has is_default set to 1, the mobile one above.
  state.withdrawMethods.add({
    id: methodId('bank'),
    method_name: say('ব্যাংক', 'Bank transfer'),
    is_default: 0,
    is_active: 1,
    method_fields: [
      { ...bank, input_name: 'bank_name', placeholder: say('ব্যাংকের নাম', 'Name of the bank') },
      { ...bank, input_name: 'account_holder', placeholder: say('হিসাবধারীর নাম', 'Account holder') },
      {
        ...bank,
        input_type: 'number',
        input_name: 'account_number',
        placeholder: say('হিসাব নম্বর', 'Account number'),
      },
      { ...bank, input_name: 'branch', placeholder: say('শাখা', 'Branch'), is_required: 0 },
    ],
  });
  // payment_information tells the customer where to send money; customer_information lists what
  // the customer fills in afterwards.
  state.offlineMethods.add({
    id: methodId('offline-bkash'),
    method_name: say('বিকাশ সেন্ড মানি', 'bKash send money'),
    payment_information: [
      { title: say('নম্বর', 'Number'), data: '01711-223344' },
      { title: say('ধরন', 'Kind'), data: 'Personal' },
    ],
    customer_information: [
      {
        field_name: 'যে নম্বর থেকে পাঠিয়েছেন',
        placeholder: '01712-345678',
        payment_note: say('টাকা পাঠানোর পর লিখুন', 'Fill this in after sending'),
        is_required: 1,
      },
      {
        field_name: 'ট্রানজেকশন নম্বর',
        placeholder: '9XK2LM01',
        payment_note: say('মেসেজে TrxID খুঁজুন', 'Look for TrxID in the message'),
        is_required: 1,
      },
    ],
  });
  state.offlineMethods.add({
    id: methodId('offline-bank'),
    method_name: say('ব্যাংকে জমা', 'Bank deposit'),
    payment_information: [
      { title: say('ব্যাংক', 'Bank'), data: 'Dhaka Sample Bank, Gulshan' },
      { title: say('হিসাব নম্বর', 'Account number'), data: '0012 3456 7890' },
    ],
    customer_information: [
      {
        field_name: 'জমার স্লিপ নম্বর',
        placeholder: '',
        payment_note: '',
        is_required: 1,
      },
    ],
  });

  // The id is built from the table's size before the row goes in, so it depends on the order of
  // the calls. Inserting an add-on in the middle shifts the ids of those after it.
  const addon = (category: string, name: Text, unit: Text, price_min: number, price_max: number) =>
    state.addons.add({
      id: sampleId('addon', state.addons.size),
      category_id: categoryId(category),
      name,
      unit,
      price_min,
      price_max,
    });
  const each = say('প্রতিটি', 'each');
  addon('cleaning', say('বাড়তি বাথরুম', 'Extra bathroom'), each, 400, 600);
  addon('cleaning', say('বারান্দা', 'Balcony'), each, 200, 350);
  addon('ac-repair', say('কপার পাইপ', 'Copper pipe'), say('ফুট', 'foot'), 180, 260);
  addon('ac-repair', say('ক্যাপাসিটর', 'Capacitor'), each, 500, 900);
  // Both bounds are 0 here, whereas the other add-ons have a minimum above zero and a higher
  // maximum.
  addon('appliance-repair', say('যন্ত্রাংশ', 'Spare part'), each, 0, 0);
  addon('plumbing', say('পাইপ ও ফিটিংস', 'Pipes and fittings'), each, 50, 1500);
  addon('electrical', say('তার', 'Cable'), say('গজ', 'yard'), 25, 60);
  addon('pest-control', say('বাড়তি রুম', 'Extra room'), each, 200, 400);
}
