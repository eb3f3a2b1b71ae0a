/*
 * Keeps the cart of a customer or guest and lists coupons and offline payment methods. The cart's
 * lines store just ids, variants and quantities; `cartFigures` works out costs and discounts for
 * the request's zone each time, and `cartView` shapes them for the answer. Cart handlers find the
 * cart through `owner`, which turns guests away while guest checkout is off. A cart holds services
 * of one sub-category, a rule kept by `/cart/add`.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf } from '../clock.ts';
import { discountView, serviceView, soldService } from '../records/catalogue.ts';
import { rounded } from '../records/money.ts';
import { customerProviderById } from '../records/people.ts';
import { cartFigures, cartOf, costOf, couponRefusal, keepLines, remainingUses } from '../rules/cart.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Coupon, Discount } from '../tables/catalogue.ts';
import { say } from '../words.ts';

export const customerCart = new Paths('/api/v1/customer');
const { get, post } = customerCart;

/** Returns the id of the cart's owner. Guests have a cart only if the configuration lets them book. */
function owner(ask: Ask) {
  if (ask.token === '' && !ask.backend.configuration('customer').guest_checkout) refuse(403);
  return ask.owner;
}

/**
 * Builds the answer from one call of `cartFigures`, so lines and totals agree. The referral
 * discount applies to the whole cart and is spread over the lines by cost: with a referral of 100
 * and a cart cost of 1000, a line costing 250 shows 25. The provider belongs to the cart, so each
 * line repeats the same one.
 */
function cartView(ask: Ask) {
  const who = owner(ask);
  const { provider_id, entries, cost, coupon, referral, pro, total } = cartFigures(ask, who, ask.zone);
  const provider = customerProviderById(ask, provider_id);
  return {
    cart: ask.page(
      entries,
      ({ cartLine, service, line }) => ({
        id: cartLine.id,
        service_id: service.id,
        category_id: service.category_id,
        sub_category_id: service.sub_category_id,
        variant_key: line.variant_key,
        quantity: line.quantity,
        service_cost: line.service_cost,
        discount_amount: line.discount_amount,
        campaign_discount: line.campaign_discount_amount,
        coupon_discount: line.overall_coupon_discount_amount,
        tax_amount: line.tax_amount,
        total_cost: line.total_cost,
        referral_discount: rounded((referral * costOf(line)) / cost),
        coupon_code: coupon?.coupon_code ?? null,
        remaining_uses: coupon ? remainingUses(ask.state, who, coupon) : null,
        service: serviceView(ask, service),
        provider,
      }),
      100,
    ),
    wallet_balance: ask.signedIn?.wallet_balance ?? 0,
    total_cost: total,
    referral_amount: referral,
    pro_discount_amount: pro.type ? pro.amount : null,
    pro_benefit_type: pro.type,
  };
}

get('/cart/list', (ask) => ok(cartView(ask)));

/** Returns the service for a cart line, or refuses the request if it isn't sold in the zone. */
const soldServiceOrRefuse = (ask: Ask, line: { service_id: string; variant_key: string }) =>
  soldService(ask.state, ask.zone, line) ??
  refuse(400, say('এই সার্ভিস এখানে পাওয়া যায় না', 'This service is not available here'), 'service_id');

post('/cart/add', (ask) => {
  const who = owner(ask);
  const variant_key = ask.needed('variant_key');
  // Cuts off fractions: 2.9 becomes 2, and 0.5 becomes 0, which adds nothing.
  const quantity = Math.trunc(ask.number('quantity'));
  const service = soldServiceOrRefuse(ask, { service_id: ask.needed('service_id'), variant_key });
  if (quantity <= 0) return ok(null);
  // The rule of one sub-category is tested against the lines that `cartFigures` returns for this
  // zone, not against the raw stored lines.
  const { entries } = cartFigures(ask, who, ask.zone);
  if (entries.some((entry) => entry.service.sub_category_id !== service.sub_category_id)) {
    refuse(
      400,
      say(
        'কার্টে অন্য ধরনের সার্ভিস আছে, আগে সেটি খালি করুন',
        'Your cart holds another kind of service, please empty it first',
      ),
      'sub_category_id',
    );
  }
  // Keeps only the lines that passed the check above. A stored line that `cartFigures` left out
  // was never compared, and could otherwise stay beside a service of another kind.
  const shown = entries.map((entry) => entry.cartLine);
  keepLines(ask.state, who, shown);
  // Read after `keepLines`, so the search for an existing line sees only what was kept.
  const cart = cartOf(ask.state, who);
  const line = cart.lines.find((one) => one.service_id === service.id && one.variant_key === variant_key);
  // Sets the quantity and doesn't add to it: with 2 in the cart, sending 3 gives 3, not 5.
  if (line) line.quantity = quantity;
  else
    cart.lines.push({ id: newId(), service_id: service.id, variant_key, quantity, created_at: at(ask.now) });
  const provider = ask.text('provider_id');
  // An unknown provider is refused. An empty one leaves the cart's provider as it was;
  // `/cart/update/provider` is the way to clear it.
  if (provider !== '') cart.provider_id = ask.state.businesses.get(provider)?.id ?? refuse(404);
  return ok(null, 'default_store_200');
});

// A quantity of zero or less removes the line. The answer is the whole cart, because one changed
// line also changes the totals.
post('/cart/update-quantity/:id', (ask) => {
  const { lines } = cartOf(ask.state, owner(ask));
  const line = lines.find((one) => one.id === ask.param('id')) ?? refuse(404);
  const quantity = Math.trunc(ask.number('quantity'));
  if (quantity > 0) {
    // Checked only when the line stays, so a service that is no longer sold here can still be
    // removed.
    soldServiceOrRefuse(ask, line);
    line.quantity = quantity;
  } else
    keepLines(
      ask.state,
      owner(ask),
      lines.filter((one) => one !== line),
    );
  return ok(cartView(ask), 'default_update_200');
});

post('/cart/remove/:id', (ask) => {
  const { lines } = cartOf(ask.state, owner(ask));
  const left = lines.filter((line) => line.id !== ask.param('id'));
  // Equal lengths mean the filter removed nothing, so the id isn't in this cart.
  if (left.length === lines.length) refuse(404);
  keepLines(ask.state, owner(ask), left);
  return ok(null, 'default_delete_200');
});

post('/cart/data/empty', (ask) => {
  // Removes the cart itself, and with it the chosen provider and coupon, not just the lines.
  ask.state.carts.delete(owner(ask));
  return ok(null, 'default_delete_200');
});

post('/cart/update/provider', (ask) => {
  const id = ask.text('provider_id');
  if (id !== '' && !ask.state.businesses.has(id)) refuse(404);
  // An empty id is stored as null, which means no chosen provider.
  cartOf(ask.state, owner(ask)).provider_id = id || null;
  return ok(null, 'default_update_200');
});

get('/coupon', (ask) => {
  const { state, now, account } = ask;
  const view = (coupon: Coupon) => {
    const discount = state.discounts.get(coupon.discount_id) ?? refuse(404);
    // `is_used` means that this account has no uses left, not that it has used the coupon once.
    const is_used = remainingUses(state, account.id, coupon) === 0 ? 1 : 0;
    return { ...coupon, is_active: 1, is_used, discount: discountView(discount) };
  };
  const today = dayOf(now);
  // Picks coupons by a test on their discount, which holds the dates. Both end days count: a
  // discount ending today is active today and expired tomorrow. One that starts tomorrow is in
  // neither list.
  const whose = (test: (discount: Discount) => boolean) =>
    state.coupons.all(({ discount_id }) => state.discounts.all(test).some(({ id }) => id === discount_id));
  return ok({
    active_coupons: ask.page(
      whose(({ start_date, end_date }) => start_date <= today && end_date >= today),
      view,
    ),
    expired_coupons: ask.page(
      whose(({ end_date }) => end_date < today),
      view,
    ),
  });
});

post('/coupon/apply', (ask) => {
  const who = owner(ask);
  // Lets customers type the code in small letters. A stored code has to be in capitals to be
  // found.
  const code = ask.needed('coupon_code').toUpperCase();
  const coupon =
    ask.state.coupons.first((one) => one.coupon_code === code) ??
    refuse(404, say('এমন কোনো কুপন নেই', 'There is no such coupon'), 'coupon_code');
  const { cart, cost } = cartFigures(ask, who, ask.zone);
  // The coupon is judged against the cart's present cost. A refusal leaves the coupon already in
  // the cart unchanged.
  const why = couponRefusal(ask, who, coupon, cost);
  if (why) refuse(400, why, 'coupon_code');
  cart.coupon_id = coupon.id;
  return ok(null, 'coupon_applied_200');
});

get('/coupon/remove', (ask) => {
  cartOf(ask.state, owner(ask)).coupon_id = null;
  return ok(null, 'default_update_200');
});

get('/offline-payment/methods', (ask) => ok(ask.page(ask.state.offlineMethods.all())));
