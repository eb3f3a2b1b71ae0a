/*
 * Builds the settings documents of the customer, the provider and the serviceman. Plain functions
 * return fresh default settings: one group for all three roles, one for the two working roles, and
 * one each for the customer and the provider. `configurationDocuments` keeps the shared groups in
 * two objects and gives the documents accessors to them, which `view` makes and `live` installs. A
 * shared setting is therefore read from and written to the same object, whichever document is
 * used.
 */
import { pageText, pages } from './data/pages.ts';
import { questionsToCustomers } from './data/questions.ts';
import type { Flag } from './state.ts';
import { say, type Text } from './words.ts';

/**
 * The same three names are the keys of `Documents` and are listed again in the `/configuration`
 * request of the control page. A new role has to be added in all three places.
 */
export type Side = 'customer' | 'provider' | 'serviceman';

/**
 * An extra question in a registration form. `file_format` and `options` are required for every
 * type and stay empty where they don't apply: below, the question of type 'number' leaves both
 * empty, while the one of type 'file' fills only `file_format`.
 */
export interface AdditionalField {
  id: string;
  title: Text;
  placeholder: Text | null;
  is_required: boolean;
  quantity: number;
  type:
    | 'text'
    | 'number'
    | 'date'
    | 'email'
    | 'phone'
    | 'file'
    | 'checkbox'
    | 'radio'
    | 'select'
    | 'textarea';
  file_format: ('image' | 'pdf' | 'document')[];
  options: Text[];
}

/**
 * In bytes, so the limits below are 5,242,880 for an image and 20,971,520 for a video.
 */
const megabyte = 1024 * 1024;

/**
 * Each call builds new nested objects, so one set of documents can change its `maintenance`
 * without touching another set. The casts matter because `Base` is inferred from this result:
 * without them a flag would be typed as number and `time_format` as string. `business_pages` is
 * derived from `pages` during the call and leaves out the page with the key
 * 'pro-membership-terms'.
 */
const base = () => ({
  business_name: 'Morvane' as Text,
  business_address: say('বাড়ি ১২, সড়ক ৭, ধানমন্ডি, ঢাকা ১২০৫', 'House 12, Road 7, Dhanmondi, Dhaka 1205') as Text,
  business_phone: '+8809610001122',
  business_email: 'help@morvane.example',
  logo: 'logo.png',
  logo_full_path: '/assets/customer/logo.png',
  favicon: 'icon-192.png',
  favicon_full_path: '/icon-192.png',
  country_code: 'BD',
  currency_code: 'BDT',
  currency_symbol: '৳',
  currency_symbol_position: 'left' as 'left' | 'right',
  currency_decimal_point: '0',
  time_format: '12' as '12' | '24',
  about_us: pageText('about-us'),
  terms_and_conditions: pageText('terms-and-conditions'),
  privacy_policy: pageText('privacy-policy'),
  cancellation_policy: pageText('cancellation-policy'),
  refund_policy: pageText('refund-policy'),
  return_policy: '' as Text,
  footer_text: say('© Morvane, ঢাকা', '© Morvane, Dhaka') as Text,
  base_url: '',
  app_url_playstore: 'https://play.google.com/store/apps/details?id=com.morvane.app',
  app_url_appstore: 'https://apps.apple.com/app/morvane/id0000000000',
  app_url_android: 'https://play.google.com/store/apps/details?id=com.morvane.app',
  app_url_ios: 'https://apps.apple.com/app/morvane/id0000000000',
  app_environment: 'live' as 'live' | 'demo',
  min_versions: { min_version_for_android: '3.0', min_version_for_ios: '3.0' },
  pagination_limit: 20,
  otp_resend_time: 60,
  max_image_upload_size: 5 * megabyte,
  max_video_upload_size: 20 * megabyte,
  sms_verification: 1 as Flag,
  phone_verification: 0 as Flag,
  email_verification: 0 as Flag,
  firebase_otp_verification: 0 as Flag,
  provider_self_registration: 1 as Flag,
  bidding_status: 1 as Flag,
  digital_payment: 1 as Flag,
  service_at_provider_place: 1 as Flag,
  phone_number_visibility_for_chatting: 1 as Flag,
  forgot_password_verification_method: { phone: 1 as Flag, email: 1 as Flag },
  additional_charge_label_name: say('সার্ভিস চার্জ', 'Service charge') as Text,
  additional_data_image_base_url: '',
  payment_gateways: [
    gateway('bkash', say('বিকাশ', 'bKash')),
    gateway('nagad', say('নগদ অ্যাপ', 'Nagad')),
    gateway('bank_card', say('ব্যাংক কার্ড', 'Bank card')),
  ],
  system_language: [
    { code: 'bn', full_name: 'বাংলা', default: true, status: 1 as Flag },
    { code: 'en', full_name: 'English', default: false, status: 1 as Flag },
  ],
  business_pages: pages
    .filter((page) => page.page_key !== 'pro-membership-terms')
    .map(({ page_key, title, is_default }) => ({ page_key, title, is_default })),
  maintenance: {
    maintenance_status: 0 as Flag,
    selected_maintenance_system: {
      mobile_app: 0 as Flag,
      web_app: 0 as Flag,
      provider_app: 0 as Flag,
      serviceman_app: 0 as Flag,
    },
    maintenance_messages: {
      business_number: 1 as Flag,
      business_email: 1 as Flag,
      maintenance_message: say('আমরা একটু গুছিয়ে নিচ্ছি', 'We are tidying up') as Text,
      message_body: say(
        'অল্প সময়ের মধ্যেই ফিরছি। কষ্ট দেওয়ার জন্য দুঃখিত।',
        'We will be back shortly. Sorry for the trouble.',
      ) as Text,
    },
    maintenance_type_and_duration: {
      maintenance_duration: 'until_change',
      start_date: null as string | null,
      end_date: null as string | null,
    },
  },
  realtime: {
    key: 'morvane',
    host: '',
    port: 0,
    scheme: '' as '' | 'https' | 'http' | 'wss' | 'ws',
    driver: 'reverb' as 'reverb' | 'pusher' | 'soketi',
    auth_endpoint: '/api/broadcasting/auth' as string | null,
  },
});

/**
 * `default_location` can't move to `base`, because the provider's document uses the same key with
 * another shape. `socialMedia` is declared further down, which works because it is read only when
 * this function is called, after the module has been evaluated.
 */
const customerOnly = () => ({
  default_location: { latitude: 23.7808, longitude: 90.4168 },
  admin_details: {
    id: '',
    first_name: 'Morvane' as Text,
    last_name: say('সাপোর্ট', 'Support') as Text,
    profile_image: 'logo.png',
  },
  login_setup: {
    login_option: { manual_login: 1 as Flag, otp_login: 1 as Flag, social_media_login: 1 as Flag },
    social_media_login_options: { google: 1 as Flag, facebook: 1 as Flag, apple: 0 as Flag },
  },
  wallet_status: 1 as Flag,
  add_to_fund_wallet: 1 as Flag,
  loyalty_point_status: 1 as Flag,
  referral_earning_status: 1 as Flag,
  is_pro_member_feature_enabled: 1 as Flag,
  direct_provider_booking: 1 as Flag,
  cash_after_service: 1 as Flag,
  offline_payment: 1 as Flag,
  partial_payment: 1 as Flag,
  is_cod_to_digital_payment_enabled: 1 as Flag,
  partial_payment_combinator: 'all' as 'all' | 'digital_payment' | 'cash_after_service' | 'offline_payment',
  guest_checkout: 1 as Flag,
  create_user_account_from_guest_info: 1 as Flag,
  instant_booking: 1 as Flag,
  schedule_booking: 1 as Flag,
  schedule_booking_time_restriction: 1 as Flag,
  repeat_booking: 1 as Flag,
  is_rebooking_feature_enabled: 1 as Flag,
  booking_additional_charge: 1 as Flag,
  additional_charge_fee_amount: 20,
  min_booking_amount: 100,
  max_booking_amount: 0,
  advanced_booking: {
    advanced_booking_restriction_value: 2,
    advanced_booking_restriction_type: 'hour' as 'day' | 'hour',
  },
  customer_additional_registration_form_fields: questionsToCustomers(),
  social_media: socialMedia,
  error_logs: [{ url: '/old-offers', redirect_url: '/offers' }],
  cookies_text: say(
    'আমরা কুকি ব্যবহার করি, যাতে আপনি সাইন ইন থাকতে পারেন।',
    'We use cookies to keep you signed in.',
  ) as Text,
  newsletter_title: say('অফারের খবর পান', 'Hear about offers') as Text,
  newsletter_description: say('মাসে একবার, শুধু কাজের কথা।', 'Once a month, nothing but what is useful.') as Text,
});

/**
 * Here `default_location` nests its values as `default.lat` and `default.lon`, unlike the
 * customer's `latitude` and `longitude`. The cast of the form fields keeps `type` and
 * `file_format` within the values that `AdditionalField` lists; otherwise they would be inferred
 * as plain strings.
 */
const providerOnly = () => ({
  default_location: { default: { lat: 23.7808, lon: 90.4168 } },
  commission_base: 1 as Flag,
  default_commission: '10',
  deadline_warning: 7,
  min_payable_amount: 500,
  minimum_withdraw_amount: 500,
  maximum_withdraw_amount: 50_000,
  max_cash_in_hand_limit_provider: 20_000,
  suspend_on_exceed_cash_limit_provider: 1 as Flag,
  provider_can_edit_booking: 1 as Flag,
  provider_can_cancel_booking: 1 as Flag,
  bid_offers_visibility_for_providers: 1 as Flag,
  provider_can_reply_review: 1 as Flag,
  is_verification_enabled: 1 as Flag,
  provider_self_delete: 1 as Flag,
  provider_additional_registration_form_fields: [
    {
      id: '1',
      title: say('ট্রেড লাইসেন্স', 'Trade license'),
      placeholder: say('লাইসেন্সের ছবি বা পিডিএফ', 'A picture or PDF of the license'),
      is_required: false,
      quantity: 2,
      type: 'file',
      file_format: ['image', 'pdf'],
      options: [],
    },
    {
      id: '2',
      title: say('কত বছর ধরে কাজ করছেন', 'Years in business'),
      placeholder: say('যেমন ৫', 'For example 5'),
      is_required: false,
      quantity: 1,
      type: 'number',
      file_format: [],
      options: [],
    },
  ] as AdditionalField[],
});

/** Returns the settings that the provider's and the serviceman's documents share. */
const work = () => ({
  booking_otp_verification: 1 as Flag,
  service_complete_photo_evidence: 1 as Flag,
  serviceman_can_cancel_booking: 1 as Flag,
  serviceman_can_edit_booking: 1 as Flag,
});

/**
 * One array for the whole module: `customerOnly` puts a reference to it into its result, not a
 * copy, so a change to an entry shows in every customer document.
 */
const socialMedia = [
  { id: '1', media: 'facebook', link: 'https://facebook.com/morvane.example', status: 1 as Flag },
  { id: '2', media: 'youtube', link: 'https://youtube.com/@morvane.example', status: 1 as Flag },
  { id: '3', media: 'instagram', link: 'https://instagram.com/morvane.example', status: 1 as Flag },
  { id: '4', media: 'linkedin', link: 'https://linkedin.com/company/morvane.example', status: 0 as Flag },
];

/**
 * For the key 'bkash' this gives the image name "bkash.png" and the path
 * "/storage/app/public/payment/bkash.svg". It is a function declaration, so `base` can use it
 * although it stands further up.
 */
function gateway(key: string, label: Text) {
  return {
    gateway: key,
    label,
    gateway_image: `${key}.png`,
    gateway_image_full_path: `/storage/app/public/payment/${key}.svg`,
  };
}

/**
 * Inferred from the function, so a setting added to `base` appears in the types of all three
 * documents without further changes.
 */
type Base = ReturnType<typeof base>;
type Work = ReturnType<typeof work>;
/**
 * The customer's document has no `Work` part. It contains just one of those settings, under a name
 * of its own.
 */
export type CustomerDocument = Base &
  ReturnType<typeof customerOnly> & { confirm_otp_for_complete_service: Flag };
export type ProviderDocument = Base & ReturnType<typeof providerOnly> & Work;
/**
 * The two extra flags have no function of their own; `configurationDocuments` writes them out as
 * the serviceman's own values.
 */
export type ServicemanDocument = Base &
  Work & { provider_serviceman_can_cancel_booking: Flag; provider_serviceman_can_edit_booking: Flag };

/**
 * Within one set, the documents share their common settings, so they must not be treated as
 * independent copies. Spreading a document reads its accessors once and gives plain values that no
 * longer follow later changes.
 */
export interface Documents {
  customer: CustomerDocument;
  provider: ProviderDocument;
  serviceman: ServicemanDocument;
}

/**
 * Creates the three roles' documents. A setting that several of them contain is one value: a change in one
 * document changes it in all.
 */
export function configurationDocuments(adminId: string): Documents {
  // These two objects hold the only copy of the shared settings. They stay reachable through the
  // accessors after this function returns.
  const shared = base();
  const working = work();
  const customer = { ...customerOnly() };
  // `admin_details` is a new object from each `customerOnly` call, so this id stays within this
  // set of documents.
  customer.admin_details.id = adminId;
  return {
    customer: live(customer, view(shared), {
      confirm_otp_for_complete_service: {
        // Links two names to one value: after `provider.booking_otp_verification = 0`, the
        // customer's `confirm_otp_for_complete_service` reads 0 as well, and a change on the
        // customer's side reaches the provider and the serviceman.
        get: () => working.booking_otp_verification,
        set: (value: Flag) => void (working.booking_otp_verification = value),
      },
    }) as CustomerDocument,
    provider: live(providerOnly(), view(shared), view(working)) as ProviderDocument,
    serviceman: live(
      { provider_serviceman_can_cancel_booking: 1, provider_serviceman_can_edit_booking: 1 },
      view(shared),
      view(working),
    ) as ServicemanDocument,
  };
}

/**
 * Adds accessors to `own` and returns that same object, so the caller must pass one that nothing
 * else uses. The result is `unknown`, and the casts above state its type: the compiler doesn't
 * check that the views passed match it. If two views contain the same key, the later one wins.
 */
function live(own: object, ...views: PropertyDescriptorMap[]): unknown {
  for (const properties of views) {
    for (const [key, property] of Object.entries(properties)) {
      // `defineProperty` makes properties non-enumerable by default. Without `enumerable: true`,
      // the shared settings would be missing from `Object.keys`, spreads and JSON. `configurable:
      // true` lets a later view define the same key again instead of throwing.
      Object.defineProperty(own, key, { ...property, enumerable: true, configurable: true });
    }
  }
  return own;
}

/**
 * Makes a getter and a setter for each key that `values` has now; a key added to it later gets
 * none. The accessors look up `values[key]` at each use, so they see current values. Nested
 * objects are passed by reference: changing `maintenance.maintenance_status` in one document
 * changes it in all, without calling a setter.
 */
function view(values: Record<string, unknown>): PropertyDescriptorMap {
  return Object.fromEntries(
    Object.keys(values).map((key) => [
      key,
      { get: () => values[key], set: (value: unknown) => void (values[key] = value) },
    ]),
  );
}
