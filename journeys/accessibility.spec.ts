import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { pages as customerPages } from '../src/customer/pages';
import { pages as providerPages } from '../src/provider/pages';
import { pages as servicemanPages } from '../src/serviceman/pages';
import { rolePrefix } from '../src/shared/session/opening';
import { matchPage, type Page as AppPage } from '../src/ui/page';
import { barriers } from './accessible';
import { expect, isAtHome, test } from './journey';

type Role = keyof typeof rolePrefix;
type Pages = Record<string, AppPage>;

/** The tables of all pages, by role. A page that is added there is also checked here. */
const tables: Record<Role, Pages> = {
  customer: customerPages,
  provider: providerPages,
  serviceman: servicemanPages,
};

/**
 * Returns parameters for pages that would otherwise have nothing to show, by the page's name in any table.
 */
const samples = ({ state }: Backend): Record<string, object> => {
  const [service] = state.services.all();
  const business = state.businesses.all()[0]?.id;
  const review = state.reviews.first((one) => one.provider_id === business);
  const job = state.bookings.first(
    (one) => one.provider_id === business && one.booking_status === 'accepted' && !one.series_id,
  );
  const crmJob = { id: state.crmJobs.first((one) => one.serviceman_id !== null)?.id };
  const crmInvoice = { id: state.crmInvoices.first((one) => one.payments.length > 0)?.id };
  return {
    verification: { identity: '+8801711000001', kind: 'phone', use: 'forget-password' },
    category: { slug: state.categories.all()[0]?.slug },
    service: { slug: service?.slug, id: service?.id },
    services: { id: service?.sub_category_id, categoryId: service?.category_id },
    bookingDetails: { bookingId: job?.id },
    editBooking: { kind: 'regular', id: job?.id },
    servicePlace: { kind: 'regular', id: job?.id },
    reviewReply: { id: review?.id, serviceId: review?.service_id },
    provider: { id: state.businesses.all()[0]?.id },
    providerAvailability: { providerId: state.businesses.all()[0]?.id },
    customCheckout: { postId: 'post', providerId: 'provider', amount: 500, bidId: 'bid' },
    chat: {
      channelId: state.channels.first(({ members }) =>
        ['customer', 'provider-admin'].every((role) => members.some((member) => member.role === role)),
      )?.id,
    },
    imageList: { imageList: ['/icon-192.png', '/icon-512.png'], index: 0 },
    zoomImage: { title: 'ছবি', image: '/icon-192.png' },
    reportFilter: { report: 'booking' },
    crmCustomer: { id: state.crmCustomers.first((one) => one.customer_type === 'corporate')?.id },
    crmJob,
    crmJobForm: crmJob,
    crmInvoice,
    crmInvoiceForm: crmInvoice,
  };
};

/**
 * Gives every required parameter the value '1'. Most are ids, and the page then says that it found nothing.
 */
const anything = new Proxy({}, { get: () => '1' });

/** Pages that show only in a certain situation, and otherwise open another page. */
const passing = new Set(['maintenance', 'update', 'paymentResult', 'customerAddress']);

const windows = {
  phone: { language: 'bn', viewport: { width: 390, height: 844 } },
  'wide window': { language: 'en', viewport: { width: 1300, height: 900 } },
};

for (const [role, pages] of Object.entries(tables) as [Role, Pages][]) {
  for (const [name, { language, viewport }] of Object.entries(windows)) {
    test(`no page of the ${role}'s app shuts anybody out, on a ${name}`, async ({
      page: tab,
      backend,
      startAs,
    }) => {
      test.slow();
      await tab.setViewportSize(viewport);
      await tab.emulateMedia({ reducedMotion: 'reduce' });
      await isAtHome(tab, backend);
      await tab.addInitScript((code) => localStorage.setItem('corben_language_code', code), `"${language}"`);
      backend.fillCart('customer', 'deep-cleaning');
      // This page stays below all others and takes time in each check, so it is the lightest one.
      await startAs(role, `${rolePrefix[role]}/nowhere`);
      await expect(tab.locator(top).getByRole('main')).toBeVisible();

      const values = samples(backend);
      const found: string[] = [];
      /** Checks these pages, and returns the ones that opened another page instead. */
      const walk = async (names: readonly string[]) => {
        const closed: string[] = [];
        for (const each of names) {
          const page = pages[each] as AppPage & ((values: object) => string);
          const addressWith = (given: object) => [page(given)].find((made) => matchPage([page], made));
          const address = addressWith(values[each] ?? {}) ?? addressWith(anything);
          expect(address, `"${each}" needs values among the samples`).toBeDefined();
          // Some pages open only if the app has led there, which these two entries tell them.
          await tab.evaluate((own = '') => {
            for (const note of ['said_here', 'sign_in_goes_on']) sessionStorage.setItem(note, own);
          }, address);
          if (matchPage([page], await goTo(tab, `${rolePrefix[role]}${address}`))) {
            found.push(...(await barriers(tab)).map((barrier) => `${each}, ${barrier}`));
            if ((await tab.title()) === 'Morvane') found.push(`${each} has no title`);
          } else closed.push(each);
          await goBack(tab);
        }
        return closed;
      };

      const forStrangers = await walk(Object.keys(pages).filter((each) => !passing.has(each)));
      // The server ends the session. The app notices this at the next response.
      backend.always('/api/*', { status: 401 });
      await goTo(tab, `${rolePrefix[role]}/chat-inbox`);
      await expect.poll(() => tab.evaluate(() => localStorage.getItem('morvane_token'))).toBeNull();
      backend.always('/api/*', null);
      expect(await walk(forStrangers)).toEqual([]);
      expect(found).toEqual([]);
    });
  }
}

/** Buttons that open panels of every kind, each with its page. */
const panels = {
  customer: [
    ['/services', /কার্টে যোগ করুন/],
    ['/home', /যেখানে সার্ভিস নেবেন/],
    ['/home', /^সার্ভিস খুঁজুন/],
    ['/settingScreen', /^ভাষা/],
    ['/account-settings', /অ্যাকাউন্ট মুছুন/],
    ['/send-otp', /দেশের কোড/],
    ['/cart', /বদলান/],
    ['/checkout', /বদলান/],
    ['/checkout', /^যোগ করুন/],
  ],
  provider: [
    ['/create-advertisement', /কবে থেকে কবে পর্যন্ত/],
    ['/crm-job-form', /কাজের সময়/],
    ['/crm-job-form', /তালিকা থেকে/],
    ['/request-withdrawal', /টাকা কোথায় নেবেন/],
    ['/serviceManSetup', /রফিকুল/],
  ],
} as const;

for (const role of ['customer', 'provider'] as const) {
  test(`no panel of the ${role}'s app shuts anybody out`, async ({ page, backend, startAs }) => {
    test.slow();
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await isAtHome(page, backend);
    backend.fillCart('customer', 'deep-cleaning');
    await startAs(role, `${rolePrefix[role]}/nowhere`);
    await expect(page.locator(top).getByRole('main')).toBeVisible();
    const found: string[] = [];
    for (const [address, button] of panels[role]) {
      await goTo(page, `${rolePrefix[role]}${address}`);
      await page.getByRole('button', { name: button }).first().click();
      await expect(page.getByRole('dialog')).toBeVisible();
      found.push(...(await barriers(page)).map((barrier) => `${address}, ${String(button)}, ${barrier}`));
      // The first press may only close a list in the panel.
      await expect(async () => {
        await page.keyboard.press('Escape');
        await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 1000 });
      }).toPass();
      await goBack(page);
    }
    expect(found).toEqual([]);
  });
}

const top = '[data-page]:not([inert])';

/** Opens a page like the browser's forward button, without a reload. Returns the path that then shows. */
async function goTo(tab: Page, address: string) {
  await tab.evaluate((next) => {
    const { at, pages } = history.state as { at: number; pages: string[] };
    history.pushState({ at: at + 1, pages: [...pages, next] }, '', next);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
  await tab.waitForFunction((selector) => {
    const page = document.querySelector(selector);
    return page?.querySelector('main') && !page.querySelector('.skeleton, .animate-spin');
  }, top);
  return (await tab.locator(top).getAttribute('data-page')) ?? '';
}

async function goBack(tab: Page) {
  await tab.evaluate(() => history.back());
  await expect(tab.locator('[data-page]')).toHaveCount(1);
}
