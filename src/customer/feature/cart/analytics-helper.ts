/*
 * Reports each addition to the cart to three analytics services, one after the other. The three
 * calls share one `try`, so a rejected call also skips those after it, and the caller never sees
 * the error. TikTok is the only service that is started here, through `init`.
 */
import { analytics } from '#/platform/analytics';

interface AddedToCart {
  currency: string;
  itemId: string;
  itemName: string;
  quantity: number;
  /**
   * Price of a single piece, since `logAddToCart` multiplies it by the quantity.
   */
  price: number;
}

/** Currencies that TikTok accepts. If the currency is another one, the event is sent without a currency. */
const currencies = new Set(
  (
    'AED ARS AUD BDT BHD BIF BOB BRL CAD CHF CLP CNY COP CRC CZK DKK DZD EGP EUR GBP GTQ HKD HNL HUF IDR ILS INR ISK ' +
    'JPY KES KHR KRW KWD KZT MAD MOP MXN MYR NGN NIO NOK NZD OMR PEN PHP PKR PLN PYG QAR RON RUB SAR SEK SGD THB TRY ' +
    'TWD UAH USD VES VND ZAR'
  ).split(' '),
);

/** Reports additions to the cart to the analytics services. Failures are ignored. */
export const AnalyticsHelper = {
  async init() {
    await analytics.start('TikTokAnalytics').catch(() => {});
  },

  async logAddToCart({ currency, itemId, itemName, quantity, price }: AddedToCart) {
    // Total of the addition: 3 pieces at 20 are reported as 60.
    const value = price * quantity;
    try {
      await analytics.logEvent('FirebaseAnalytics', 'add_to_cart', {
        currency,
        value,
        items: [{ currency, item_id: itemId, item_name: itemName, price, quantity }],
      });
      await analytics.logEvent('FacebookAnalytics', 'fb_mobile_add_to_cart', {
        fb_content_id: itemId,
        fb_content_type: 'service',
        fb_currency: currency,
        _valueToSum: value,
      });
      await analytics.logEvent('TikTokAnalytics', 'AddToCart', {
        event_id: itemId,
        description: itemName,
        value,
        ...(currencies.has(currency) && { currency }),
        quantity,
        content_type: 'service',
        content_id: itemId,
      });
    } catch (error) {
      console.debug(error);
    }
  },
};
