/*
 * Turns the nested catalogue seed into category and service rows, then adds discounts, campaigns,
 * coupons, banners and the subscriptions of businesses. Rows point at each other through ids
 * computed from slugs, so a reference can be written without looking up its target. The catalogue
 * loop has to finish before the subscriptions are made, because those are found by reading the
 * categories back from the state. All dates are relative to the now that is passed in.
 */
import { at, day, dayOf } from '../clock.ts';
import type { State } from '../state.ts';
import type { Discount } from '../tables/catalogue.ts';
import { joined, say, textIn, type Text } from '../words.ts';
import { catalogue } from './catalogue.ts';
import { sampleId } from './ids.ts';
import { businessId } from './people.ts';
import { bannerOf, pictureOf } from './pictures.ts';
import { zones } from './zones.ts';

/**
 * Main categories and subcategories share this one id space, so a slug must not be used for both.
 */
export const categoryId = (slug: string) => sampleId('category', slug);
export const serviceId = (slug: string) => sampleId('service', slug);

/**
 * The same three questions are copied onto each service; their ids are built there from the
 * service slug and the position in this list.
 */
const faqs: [Text, Text][] = [
  [
    say('কত সময় লাগে?', 'How long does it take?'),
    say(
      'সাধারণত এক থেকে চার ঘণ্টা। বড় কাজ হলে আগে জানানো হয়।',
      'Usually one to four hours. You hear beforehand when it takes longer.',
    ),
  ],
  [
    say('আমাকে কিছু জোগাড় করে রাখতে হবে?', 'Do I have to prepare anything?'),
    say('না। পানি আর বিদ্যুৎ থাকলেই চলে।', 'No. Water and electricity are all we need.'),
  ],
  [
    say('পছন্দ না হলে কী হবে?', 'What if I am not happy with it?'),
    say('২৪ ঘণ্টার মধ্যে জানালে কাজটি আবার করে দেওয়া হয়।', 'Tell us within 24 hours and it is done again.'),
  ],
];

/**
 * Joining with an empty string keeps commas out of the markup. No items gives an empty list
 * element.
 */
const list = (language: 'bn' | 'en', items: Text[]) =>
  `<ul>${items.map((item) => `<li>${textIn(language, item)}</li>`).join('')}</ul>`;

export function addCatalogue(state: State, now: number) {
  const dates = { created_at: at(now - 500 * day), updated_at: at(now - 30 * day) };
  // Zones are picked by position, so the order of the zones list matters: the first two count as
  // Dhaka and the third as Chattogram.
  const [north, south, chattogram] = zones.map((zone) => zone.id);
  // A missing zone comes out of the destructuring as undefined; the filter keeps it out of the id
  // lists.
  const dhaka = [north, south].filter((id) => id !== undefined);
  let count = 0;
  for (const [position, seed] of catalogue.entries()) {
    // The third zone is left out when the seed is limited to Dhaka or when there is no such zone.
    const zone_ids = seed.dhakaOnly || !chattogram ? dhaka : [...dhaka, chattogram];
    // Common base for the main category and its subcategories. They share one zone_ids array, and
    // subcategories replace the picture.
    const category = {
      ...dates,
      is_active: 1 as const,
      zone_ids,
      picture: `/assets/sample/category-${seed.slug}.png`,
    };
    const parent = categoryId(seed.slug);
    // The description is the names of the subcategories with a comma put before each but the
    // first: A, B and C become "A, B, C". Positions start at 1, and the first four main categories
    // are featured.
    state.categories.add({
      ...category,
      id: parent,
      slug: seed.slug,
      name: seed.name,
      description: joined(...seed.subs.flatMap(({ name }, place) => (place > 0 ? [', ', name] : [name]))),
      parent_id: null,
      position: position + 1,
      is_featured: position < 4 ? 1 : 0,
    });
    // Positions start again at 1 within each main category.
    for (const [index, sub] of seed.subs.entries()) {
      state.categories.add({
        ...category,
        id: categoryId(sub.slug),
        slug: sub.slug,
        name: sub.name,
        description: say(list('bn', sub.includes), list('en', sub.includes)),
        picture: pictureOf(sub.slug),
        parent_id: parent,
        position: index + 1,
        is_featured: 0,
      });
      for (const { slug, name, variants } of sub.services) {
        // Counts across the whole catalogue, not per category, and is raised before use, so the
        // first service has 1.
        count++;
        // The first variant sets the base for the lowest bid; a service without variants gets 0.
        const price = variants[0]?.[1] ?? 0;
        // With a first price of 499, the lowest bid is 299, and the Chattogram price is 449.1
        // rounded to the nearest ten, 450. Variant keys come from the English name, with each run
        // of other characters turned into one hyphen, so names that differ only in punctuation
        // would collide. Earlier orders are spread without randomness: services 1, 2 and 3 get 37,
        // 74 and 21, always below 90.
        state.services.add({
          id: serviceId(slug),
          slug,
          name,
          short_description: joined(sub.includes[0] ?? '', say('। ', '. '), sub.includes[1] ?? sub.name),
          description: say(
            `<p>যা যা পাচ্ছেন:</p>${list('bn', sub.includes)}<p>কাজ শুরুর আগে কর্মী সবকিছু দেখে নেন, তারপর আপনাকে জানিয়ে কাজ ধরেন।</p>`,
            `<p>What you get:</p>${list('en', sub.includes)}<p>The worker looks at everything first, tells you what will be done, and only then begins.</p>`,
          ),
          picture: pictureOf(slug),
          cover: `/assets/sample/cover-${seed.slug}.png`,
          category_id: parent,
          sub_category_id: categoryId(sub.slug),
          also: seed.searchWords,
          tax: seed.tax,
          min_bidding_price: Math.round(price * 0.6),
          variants: variants.map(([variant, amount]) => ({
            key: textIn('en', variant).replaceAll(/[^A-Za-z0-9.]+/g, '-'),
            name: variant,
            // Prices in Chattogram are 10 % lower.
            prices: Object.fromEntries(
              zone_ids.map((zone) => [
                zone,
                zone === chattogram ? Math.round((amount * 0.9) / 10) * 10 : amount,
              ]),
            ),
          })),
          faqs: faqs.map(([question, answer], number) => ({
            id: sampleId('faq', `${slug}/${number}`),
            question,
            answer,
          })),
          is_active: 1,
          earlier_orders: (count * 37) % 90,
          ...dates,
        });
      }
    }
  }
  // Offers need only computed ids, but the subscriptions search state.categories, so that call
  // must stay after the loop.
  addOffers(state, now);
  addSubscriptions(state, now);
}

function addOffers(state: State, now: number) {
  const dates = { created_at: at(now - 20 * day), updated_at: at(now - 20 * day) };
  // Spreading more last lets a caller override any default, even the dates. The result of add is
  // returned because campaigns and coupons take the new row's id from it.
  const discount = (name: string, title: Text, amount: number, more: Partial<Discount>) =>
    state.discounts.add({
      id: sampleId('discount', name),
      discount_title: title,
      discount_type: 'service',
      discount_amount: amount,
      discount_amount_type: 'percent',
      min_purchase: 0,
      max_discount_amount: 0,
      limit_per_user: 0,
      promotion_type: 'discount',
      is_active: 1,
      start_date: dayOf(now - 400 * day),
      end_date: dayOf(now + 60 * day),
      service_ids: [],
      category_ids: [],
      ...dates,
      ...more,
    });
  discount('cleaning', say('ঝকঝকে সপ্তাহ', 'Sparkling week'), 10, {
    service_ids: ['deep-cleaning', 'sofa-cleaning', 'bathroom-cleaning'].map(serviceId),
    max_discount_amount: 500,
  });
  // The override makes 50 a fixed sum instead of a percentage.
  discount('fans', say('গরমের ছাড়', 'Summer saving'), 50, {
    discount_amount_type: 'amount',
    service_ids: ['ceiling-fan-installation', 'fan-repair'].map(serviceId),
  });
  // Targets a whole category, so the type changes along with the id list.
  discount('pests', say('পোকামুক্ত বাসা', 'A home without pests'), 8, {
    discount_type: 'category',
    category_ids: [categoryId('pest-control')],
    min_purchase: 1000,
  });
  // Creates two rows: the discount with the terms, then the campaign that refers to it by id. One
  // banner picture serves as both cover and thumbnail.
  const campaign = (name: string, title: Text, picture: number, amount: number, more: Partial<Discount>) => {
    const { id } = discount(name, title, amount, {
      promotion_type: 'campaign',
      discount_type: 'mixed',
      ...more,
    });
    const path = bannerOf(picture);
    state.campaigns.add({
      id: sampleId('campaign', name),
      campaign_name: title,
      cover: path,
      thumbnail: path,
      discount_id: id,
      ...dates,
    });
  };
  campaign('cool-home', say('ঠান্ডা ঠান্ডা কুল কুল', 'Keep it cool'), 2, 15, {
    service_ids: ['ac-basic-servicing', 'ac-jet-wash', 'ac-master-service', 'ac-gas-refill'].map(serviceId),
    max_discount_amount: 400,
  });
  // Lists services and a category together, which fits the 'mixed' type that campaigns start with.
  campaign('festival', say('উৎসবের সাজ', 'Dressed for the festival'), 3, 12, {
    service_ids: ['party-makeup', 'party-mehendi'].map(serviceId),
    category_ids: [categoryId('beauty')],
  });
  // The discount is added first because the coupon stores its id. The "coupon-" prefix keeps its
  // name apart from those of ordinary discounts. One use per customer is the default, which more
  // can raise.
  const coupon = (
    code: string,
    type: 'default' | 'first_booking' | 'customer_wise' | 'pro_member',
    title: Text,
    amount: number,
    more: Partial<Discount>,
  ) => {
    const { id } = discount(`coupon-${code}`, title, amount, {
      promotion_type: 'coupon',
      limit_per_user: 1,
      ...more,
    });
    state.coupons.add({
      id: sampleId('coupon', code),
      coupon_type: type,
      coupon_code: code,
      discount_id: id,
      ...dates,
    });
  };
  // Ten percent meets the ceiling of 300 at a purchase of 3000. The limit of 3 replaces the
  // default of 1.
  coupon('SHUVO10', 'default', say('সব সার্ভিসে ১০% ছাড়', '10% off every service'), 10, {
    max_discount_amount: 300,
    limit_per_user: 3,
  });
  coupon('PROTHOM', 'first_booking', say('প্রথম বুকিংয়ে ১০০ টাকা ছাড়', '100 taka off your first booking'), 100, {
    discount_amount_type: 'amount',
    min_purchase: 500,
  });
  coupon('BORO500', 'default', say('৫০০০ টাকার বেশি হলে ৫০০ টাকা ছাড়', '500 taka off above 5000'), 500, {
    discount_amount_type: 'amount',
    min_purchase: 5000,
  });
  // The end date lies three days before now, so the data always includes a coupon whose period is
  // over.
  coupon('SHEET20', 'default', say('শীতের ২০% ছাড়', '20% winter saving'), 20, {
    end_date: dayOf(now - 3 * day),
  });

  // The number picks the picture and also forms the id, so two banners cannot share one. Numbers
  // may have gaps, as 4 does below.
  const banner = (
    number: number,
    title: Text,
    resource_type: 'category' | 'link' | 'service',
    resource_id: string | null,
    redirect_link: string | null = null,
  ) =>
    state.banners.add({
      id: sampleId('banner', number),
      banner_title: title,
      resource_type,
      resource_id,
      redirect_link,
      picture: bannerOf(number),
      ...dates,
    });
  banner(1, say('ঘর হোক ঝকঝকে', 'A sparkling home'), 'category', categoryId('cleaning'));
  banner(2, say('এসি মাস্টার সার্ভিস', 'AC master service'), 'service', serviceId('ac-master-service'));
  banner(3, say('উৎসবের সাজ ঘরে বসে', 'Ready for the festival at home'), 'category', categoryId('beauty'));
  // A link banner has no resource, so it passes null there and gives the address as the last
  // argument.
  banner(5, say('কীভাবে কাজ করে', 'How it works'), 'link', null, 'https://morvane.example/how-it-works');
}

/** The categories that each business offers. The second business has just joined and has none. */
const offers: string[][] = [
  ['cleaning', 'pest-control', 'ac-repair', 'appliance-repair'],
  [],
  ['ac-repair', 'appliance-repair'],
  ['electrical', 'ac-repair', 'appliance-repair'],
  ['beauty'],
  ['plumbing', 'carpentry', 'cleaning'],
  ['painting', 'carpentry'],
  ['moving', 'carpentry', 'cleaning'],
  ['cleaning', 'plumbing', 'electrical', 'pest-control', 'beauty'],
  ['plumbing', 'electrical', 'painting'],
  ['cleaning', 'beauty', 'ac-repair', 'plumbing', 'pest-control'],
  ['electrical', 'ac-repair', 'appliance-repair', 'carpentry', 'painting'],
];

/**
 * Subscribes each business to all subcategories of the main categories it offers. Businesses are
 * matched by position: the first list belongs to business number 1, hence index + 1, while the row
 * ids use the index from 0.
 */
function addSubscriptions(state: State, now: number) {
  const dates = { created_at: at(now - 90 * day), updated_at: at(now - 90 * day) };
  for (const [index, slugs] of offers.entries()) {
    const provider_id = businessId(index + 1);
    // Main categories have a null parent and never match. An empty list matches nothing, so the
    // second business gets no rows, and a slug absent from the catalogue is passed over silently.
    for (const category of state.categories.all((row) =>
      slugs.some((slug) => row.parent_id === categoryId(slug)),
    )) {
      state.subscribed.add({
        id: sampleId('subscribed', `${index}/${category.slug}`),
        provider_id,
        category_id: category.parent_id ?? '',
        sub_category_id: category.id,
        is_subscribed: 1,
        ...dates,
      });
    }
  }
}
