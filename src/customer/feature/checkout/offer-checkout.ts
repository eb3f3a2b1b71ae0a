import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { CartController } from '#/customer/feature/cart/cart-controller';
import type { ChosenAddress } from '#/customer/feature/location/location-controller';
import { isOver } from '#/customer/feature/schedule/repeat-dates';
import { type ScheduleTime, timeProblem } from '#/customer/feature/schedule/schedule-controller';
import { sayBooked } from '#/customer/guards';
import { pages } from '#/customer/pages';
import { isNative } from '#/platform/device';
import { AddressModel } from '#/shared/address/address-model';
import type { Answer } from '#/shared/api/answer';
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { withQuery } from '#/shared/api/path';
import { news } from '#/shared/news/news';
import { payOnline } from '#/shared/payment/pay-online';
import { PostDetailsContent } from '#/shared/post/post-model';
import { ProviderOfferData } from '#/shared/post/provider-offer-model';
import { amount, one, record } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { dayAndTime } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { showMessage } from '#/ui/messages';
import { type Layer, navigator } from '#/ui/navigator';
import { pack } from '#/ui/page';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askForHouse } from './ask-for-house';
import { hasContact } from './booking-address';
import { Checkout, type Part } from './checkout';
import { offerDraft } from './checkout-draft';
import { PlacedBooking } from './checkout-models';
import { CheckoutRepo } from './checkout-repo';
import { showPlacedBooking } from './placed-booking';
import { priceOfOffer } from './price';
import { openProviderWithdrewBid } from './provider-withdraw-bid-dialog';
import { Visit } from './visit';

/**
 * Fields that are cleared when the checkout closes, so that the next checkout asks again. A reload keeps
 * them.
 */
const answersForOneVisit = {
  acceptTerms: undefined,
  fromWallet: undefined,
  paymentMethod: undefined,
  offlineMethodId: undefined,
};

const PostAnswer = record({ postDetails: one(PostDetailsContent), referralAmount: amount });
const OfferAnswer = record({ postBid: one(ProviderOfferData) });

export interface OfferIds {
  postId: string;
  providerId: string;
  bidId: string;
}

/** Loads a job post, and the customer's discount for a referral. */
export const askForPost = ({ postId, bidId }: Pick<OfferIds, 'postId' | 'bidId'>) =>
  ask(
    find(CheckoutRepo).getPostDetails(postId, bidId),
    (content) => {
      const { postDetails, referralAmount } = PostAnswer.fromJson(content);
      return postDetails && { post: postDetails, referral: referralAmount };
    },
    'default_200',
  );

/**
 * Whether the customer has accepted this provider's offer. On another phone, the customer may have accepted
 * another provider's.
 */
const isTaken = ({ isBooked, booking }: PostDetailsContent, providerId: string) =>
  isBooked === true && (booking?.providerId ?? providerId) === providerId;

export function showOfferTaken() {
  // Tell open pages to reload the wallet's balance, because the wallet may have paid.
  news.tell('wallet', {});
  return sayBooked(pages.orderCompleted({ flag: 'success' }));
}

/** Opens the page about the booking that was created when the customer accepted an offer. */
export function showBookingOfPost(post: PostDetailsContent, providerId: string) {
  if (isTaken(post, providerId)) return showOfferTaken();
  showMessage(t('other_offer_was_taken'), { type: 'info' });
  const { id: bookingId } = post.booking ?? {};
  return navigator.openStack([
    pages.home({}),
    bookingId ? pages.bookingDetails({ bookingId }) : pages.bookings({ isFromMenu: true }),
  ]);
}

/** Returns the time at which the customer wants the work, or "asap" if that time is over. */
function timeOf(post: PostDetailsContent | undefined): ScheduleTime | undefined {
  const time = readWallClock(post?.bookingSchedule);
  return time && isOver(time) ? 'asap' : time;
}

function inWords(moment: ScheduleTime) {
  if (moment === 'asap') return t('asap');
  const { day, time } = dayAndTime(moment);
  return `${day} ${time}`;
}

export class OfferCheckout extends Checkout {
  readonly deal = new Load<{
    post: PostDetailsContent;
    referral: number | undefined;
    price: number;
    /** The provider's conditions for this price. */
    note: string | undefined;
  }>();
  /**
   * The address for the booking. It may be in another zone than the customer's saved address, because the job
   * post may be for another zone.
   */
  override readonly visit = new Visit(() => this.chosen.address);
  protected override readonly chosen: ChosenAddress;
  @observable private accessor isBegun = false;

  constructor(
    private readonly ids: OfferIds,
    page: Layer,
  ) {
    super();
    this.chosen = this.locations.chosenOn(page);
  }

  /** Loads the job post and the provider's current price for it. */
  load() {
    const { postId, providerId } = this.ids;
    return this.deal.from(async () => {
      const { here } = navigator;
      const query = { post_id: postId, provider_id: providerId };
      const [post, offer] = await Promise.all([
        askForPost(this.ids),
        ask(find(ApiClient).getData(withQuery('/api/v1/customer/post/bid/details', query)), (content) =>
          OfferAnswer.read(content),
        ),
      ]);
      if (post instanceof ReadFailure) return post;
      if (offer instanceof ReadFailure) return offer;
      // If the customer has left this page, don't open a dialog or another page.
      if (here.isLeft) return undefined;
      const { offeredPrice = 0, providerNote } = offer.postBid ?? {};
      const deal = { ...post, price: offeredPrice, note: providerNote };
      if (deal.post.isBooked) showBookingOfPost(deal.post, providerId);
      else if (deal.price === 0) openProviderWithdrewBid();
      this.begin(deal.post);
      return deal;
    });
  }

  /**
   * Fills in the stored form draft, or else the address and time of the job post. Later calls do nothing,
   * because the customer may have changed the answers.
   */
  private begin(post: PostDetailsContent) {
    if (this.isBegun) return;
    const draft = offerDraft.read();
    if (draft?.bidId === this.ids.bidId) {
      // The phone app never reloads this page, so the customer has opened it anew.
      this.restore(isNative ? { ...draft, ...answersForOneVisit } : draft);
      const { scheduleTime } = this.schedule;
      if (scheduleTime instanceof Date && isOver(scheduleTime)) this.schedule.scheduleTime = timeOf(post);
      this.chosen.address = draft.address ?? post.serviceAddress;
      if (draft.place) this.visit.dropOutdatedContact(draft.place);
    } else {
      if (post.serviceAddress) this.chosen.address = post.serviceAddress;
      this.schedule.scheduleTime = timeOf(post) ?? this.schedule.scheduleTime;
    }
    this.isBegun = true;
  }

  get draft() {
    return this.isBegun ? { ...this.draftFields, bidId: this.ids.bidId } : undefined;
  }

  /**
   * Removes the accepted terms and the payment method from the draft, so that the next checkout asks again.
   */
  dispose() {
    const draft = offerDraft.read();
    if (draft) offerDraft.keep({ ...draft, ...answersForOneVisit });
  }

  get price() {
    const { post, referral, price = 0 } = this.deal.value ?? {};
    return priceOfOffer({ price, taxRate: post?.service?.tax, fee: this.fee, referral });
  }

  get address() {
    return this.visit.address;
  }

  protected async goOn() {
    const [missing, problem] = this.problem;
    this.missing = missing;
    if (problem) return showMessage(problem, { type: 'info' });
    const { scheduleTime } = this.schedule;
    const tooLate = scheduleTime instanceof Date && timeProblem(scheduleTime, { mayBeNear: true });
    if (tooLate) return showMessage(tooLate, { type: 'info' });
    const { here } = navigator;
    const goesOn = (await this.agreesToTime()) && (await askForHouse(this.visit.place));
    if (goesOn && (await this.checkUnchanged()) && !here.isLeft) await this.pay();
    return undefined;
  }

  private get problem(): [missing?: Part, problem?: string] {
    if (!this.acceptTerms) return ['terms', t('please_agree_with_terms_conditions')];
    if (!hasContact(this.address)) return ['contact', t('please_input_contact_person_name_and_phone_number')];
    const { problem } = this.payment;
    return problem === undefined ? [] : ['payment', problem];
  }

  /**
   * If the customer has chosen another time than in the job post, asks to accept the job post's time: for
   * cash payments, the server always books that time.
   */
  private async agreesToTime() {
    const { schedule, payment, deal } = this;
    const { scheduleTime: chosen } = schedule;
    const time = timeOf(deal.value?.post);
    if (payment.method !== 'cash_after_service' || !time || chosen?.valueOf() === time.valueOf()) return true;
    const agrees = await confirm({
      title: t('cash_keeps_time'),
      description: chosen && t('cash_keeps_time_of_post', { time: inWords(time), chosen: inWords(chosen) }),
      yes: t('yes_continue'),
    });
    if (agrees) schedule.scheduleTime = time;
    return agrees;
  }

  /**
   * Loads the offer again. Returns false if it has changed or is gone: the provider may have withdrawn it, or
   * an earlier request may have booked it.
   */
  private async checkUnchanged() {
    const before = this.payment.shares;
    const agreed = this.deal.value;
    const deal = await this.load();
    if (!deal || deal.post.isBooked || deal.price === 0) return false;
    const { due, walletPart } = this.payment.shares;
    const isOffered = deal.price === agreed?.price && deal.note === agreed.note;
    if (isOffered && due === before.due && walletPart === before.walletPart) return this.payment.stillHolds();
    showMessage(t(isOffered ? 'price_changed_look_again' : 'offer_changed_look_again'), { type: 'info' });
    return false;
  }

  private pay() {
    const { address, payment, schedule, ids } = this;
    const { method = '', shares, isOnline } = payment;
    const order = {
      zone_id: address.zoneId ?? this.locations.getUserAddress()?.zoneId ?? '',
      service_schedule: schedule.scheduleText,
      service_address_id: address.id ?? '',
      post_id: ids.postId,
      provider_id: ids.providerId,
      is_partial: shares.isPartial ? 1 : 0,
      service_location: 'customer',
    };
    if (isOnline) {
      const query = { ...order, service_address: pack(AddressModel.toJson(address)) };
      return payOnline({ purpose: 'custom-checkout', about: { ...ids }, method, query });
    }
    const sent = { ...order, service_address: JSON.stringify(AddressModel.toJson(address)) };
    return method === 'cash_after_service'
      ? this.accept(sent)
      : this.place({ ...sent, payment_method: method });
  }

  private async accept(order: Readonly<Record<string, unknown>>) {
    const { zone_id: _, service_schedule: __, service_location: ___, ...body } = order;
    const sent = this.repo.acceptOffer({ ...body, status: 'accept' });
    await this.whenTaken(sent, 'default_update_200', showOfferTaken);
  }

  private async place(order: Readonly<Record<string, unknown>>) {
    const sent = this.repo.placeBookingRequest(order);
    await this.whenTaken(sent, 'booking_place_success_200', async () => {
      const { bookingId, readableId } = PlacedBooking.fromJson((await sent).content);
      const { method, offlineMethodId: methodId } = this.payment;
      if (method !== 'offline_payment' || !bookingId) showOfferTaken();
      else showPlacedBooking({ bookingId, readableId, offline: { methodId, page: 'custom-post' } });
    });
  }

  private async whenTaken(sent: Promise<Answer>, code: string, follow: () => unknown) {
    const { here } = navigator;
    const taken = change(sent, {
      codes: [code],
      about: { post: {} },
      isDone: () => whether(askForPost(this.ids), ({ post }) => isTaken(post, this.ids.providerId)),
      lateText: t('your_booking_has_been_placed_successfully'),
      refused: ({ statusCode }) => {
        // Load the configuration again, because the payment method may have been switched off meanwhile.
        void side().settings().getConfigData();
        if (here.isLeft) return undefined;
        return statusCode === 404 ? openProviderWithdrewBid() : void this.load();
      },
    });
    await whenDone(find(CartController).whileOrdered(taken), () => !here.isLeft && follow());
  }
}
