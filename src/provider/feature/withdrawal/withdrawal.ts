import { observable, observableRef } from 'mobx';

import { pause } from '#/platform/pause';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { orSayWhy, ReadFailure } from '#/shared/api/ask';
import { UnconfirmedChange, whether } from '#/shared/api/change';
import type { Writable } from '#/shared/form/draft';
import { poisha } from '#/shared/money/poisha';
import { readAmount } from '#/shared/money/read-amount';
import { news } from '#/shared/news/news';
import { amount, anything, many, type Of, one, record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type PayoutChoice, payoutChoices } from './payout-choice';
import { PvPaymentInfoController } from './pv-payment-info-controller';
import { PvTransactionController } from './pv-transaction-controller';
import { PvTransactionRepo } from './pv-transaction-repo';
import { problemOf, withdrawable } from './withdrawal-amount';
import { isSecret } from './withdrawal-method';

/** A sent withdrawal request, and the ids of all earlier ones. */
const Asked = record({ amount, earlier: many(text) });
const Kept = record({ choice: text, amount: text, note: text, texts: anything, asked: one(Asked) });

/** Time after a lost connection in which a request may still reach the server, in ms. */
const arrivalDelay = 2000;

/** Form for a withdrawal, which also finds out whether the server has received the request. */
export class Withdrawal implements Writable {
  @observableRef accessor choices: readonly PayoutChoice[] = [];
  @observableRef accessor choice: PayoutChoice | undefined;
  @observable accessor amount = '';
  @observable accessor note = '';
  @observable accessor isOnItsWay = false;
  /** The sent request, while it is unknown whether the server has received it. */
  @observableRef accessor unheard: UnconfirmedChange | undefined;
  private readonly profile = find(PvUserProfileController);
  private readonly transactions = find(PvTransactionController);
  /** The last sent withdrawal request. The form's fields may have changed since. */
  @observableRef private accessor asked: Of<typeof Asked> | undefined;

  /** Form draft without the amount of an unconfirmed withdrawal, so that it isn't sent twice. */
  get written() {
    const { choice, note, asked } = this;
    const { texts = {}, method } = choice?.answers ?? {};
    const open = Object.entries(texts).filter(([name]) => !isSecret(name, method));
    const typed = asked ? '' : this.amount;
    return { choice: choice?.key, amount: typed, note, texts: Object.fromEntries(open), asked };
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const { choice, note, texts, asked, ...kept } = Kept.fromJson(changes);
    this.choice = this.choices.find(({ key }) => key === choice) ?? this.choice;
    this.amount = kept.amount ?? this.amount;
    this.note = note ?? this.note;
    const { answers } = this.choice ?? {};
    if (answers) answers.texts = { ...answers.texts, ...(texts as typeof answers.texts | undefined) };
    // If the app was closed before the response came, find out whether the request has arrived.
    if (asked) this.wait(asked);
  }

  get balance() {
    return withdrawable(this.profile.providerInfo?.owner?.account);
  }

  /** Amount that was requested earlier and isn't paid out yet. */
  get pending() {
    return this.profile.providerInfo?.owner?.account?.balancePending ?? 0;
  }

  get problem() {
    return problemOf(this.amount, this.balance);
  }

  get isComplete() {
    return !this.problem && this.choice !== undefined && this.choice.answers?.isComplete !== false;
  }

  /** Loads the balance, and the accounts and methods to choose from. */
  async load() {
    const [requests, accounts, methods] = await Promise.all([
      this.loadBalanceAndRequests(),
      find(PvPaymentInfoController).ask(),
      this.transactions.askForMethods(),
    ]);
    if (requests instanceof ReadFailure) return requests;
    if (accounts instanceof ReadFailure) return accounts;
    if (methods instanceof ReadFailure) return methods;
    const { choices, usual } = payoutChoices(accounts, methods);
    this.choices = choices;
    this.choice = usual;
    return this;
  }

  /** Sends the request, but never two at once. Resolves to true if the server has received it. */
  async send() {
    if (this.isOnItsWay) return false;
    this.isOnItsWay = true;
    try {
      return await this.request();
    } finally {
      this.isOnItsWay = false;
    }
  }

  private async request() {
    const { choice, note } = this;
    const sum = readAmount(this.amount);
    if (!choice || !sum) return false;
    // Load the balance again, because another tab or device may have withdrawn money.
    const requests = await orSayWhy(this.loadBalanceAndRequests());
    if (!requests) return false;
    if (this.problem) {
      showMessage(t(this.balance > 0 ? 'balance_changed_look_again' : 'nothing_to_withdraw'), {
        type: 'info',
      });
      return false;
    }
    const { methodId, account, answers } = choice;
    const stored = Object.entries(account?.methodFieldData ?? {}).map(([name, value]) => [
      name,
      value ?? null,
    ]);
    const fields = answers?.texts ?? Object.fromEntries(stored);
    const asked = { amount: sum, earlier: requests.map(({ id = '' }) => id) };
    this.asked = asked;
    const answer = await find(PvTransactionRepo).withdrawRequest({ amount: sum, methodId, fields, note });
    if (succeeded(answer, 'default_200')) {
      await this.profile.getProviderInfo({ reload: true });
      return this.hear(true);
    }
    if (answer.isOutage) {
      await pause(arrivalDelay);
      const hasArrived = await this.hasArrived(asked);
      if (hasArrived !== undefined) return this.hear(hasArrived);
      this.wait(asked);
      return false;
    }
    // Browsers may send a request twice when the connection breaks, and the server refuses the second one. So
    // check whether the first one has worked.
    if (answer.statusCode !== 401 && (await this.hasArrived(asked))) return this.hear(true);
    this.asked = undefined;
    if (answer.statusCode === 401) ApiChecker.checkApi(answer);
    else showMessage(answer.errors[0]?.message ?? new ReadFailure(answer).reason);
    return false;
  }

  /**
   * Looks for the request in the server's list. The request may have arrived even if the response was lost,
   * and sending it again would withdraw the money twice.
   */
  private hasArrived({ amount: sum, earlier = [] }: Of<typeof Asked>) {
    return whether(this.loadBalanceAndRequests(), (requests) =>
      requests.some(({ id = '', amount: stored }) => !earlier.includes(id) && poisha(stored) === poisha(sum)),
    );
  }

  private wait(asked: Of<typeof Asked>) {
    this.asked = asked;
    this.unheard = new UnconfirmedChange(
      () => this.hasArrived(asked),
      (hasArrived) => this.hear(hasArrived),
    );
  }

  private hear(hasArrived: boolean) {
    this.unheard = undefined;
    if (hasArrived) {
      news.tell('wallet', {});
      showMessage(t('withdraw_request_send_successful'), { type: 'success', toast: true });
    } else {
      this.asked = undefined;
      showMessage(t('withdrawal_not_arrived'));
    }
    return hasArrived;
  }

  private async loadBalanceAndRequests() {
    const [info, page] = await Promise.all([
      this.profile.fetchProviderInfo(),
      this.transactions.askForRequests(1),
    ]);
    if (info instanceof ReadFailure) return info;
    return page instanceof ReadFailure ? page : page.data;
  }
}
