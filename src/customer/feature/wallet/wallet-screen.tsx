/*
 * Shows the customer's wallet as a balance card, a carousel of bonuses and a history that can be
 * filtered. The screen creates one `WalletController` and hands it to three observer components,
 * which hold no state of their own. Data comes in through the two loads that `useFresh` starts,
 * and each component renders again when the controller's fields that it reads change. The
 * history's menu only calls `wallet.filter`, and the list, the button's text and the chosen entry
 * then follow the controller.
 */
import { ChevronDown, Info, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import { TransactionItem } from '#/shared/money/transaction-item';
import { useFresh } from '#/shared/news/use-fresh';
import { useBackToHome } from '#/shared/push/way-home';
import { readWallClock } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Carousel } from '#/ui/lists/carousel';
import { MoreList } from '#/ui/lists/more-list';
import { MenuButton } from '#/ui/panels/menu';
import { Tooltip } from '#/ui/panels/tooltip';
import { richText } from '#/ui/rich-text';
import { Screen } from '#/ui/screen';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t, translate } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';
import { WholeLine } from '#/ui/whole-line';

import { openAddFund } from './add-fund-dialog';
import { HowToUse } from './how-to-use';
import { walletTransactionSortingList } from './transaction-kinds';
import { WalletController } from './wallet-controller';

/**
 * These are text keys, not texts: the screen translates them while it renders. `as const` keeps
 * each one a literal type instead of a plain string, so that a misspelt key can be caught by the
 * type checker.
 */
const uses = [
  'earn_money_to_your_wallet_by_completing_the_offer',
  'convert_your_loyalty_point_into_wallet_money',
  'admin_also_reward_their_top_customer_with_wallet_money',
  'send_your_wallet_money_while_order',
] as const;

export default observer(function WalletScreen({ fromNotification }: { fromNotification?: string }) {
  useBackToHome(fromNotification);
  // The initializer function makes React build the controller once per opened screen. A controller
  // built directly in the body would be a new one on each render, and the chosen filter and the
  // loaded rows would be lost.
  const [wallet] = useState(() => new WalletController());
  useFresh(() => {
    // Both loads start at once and neither waits for the other, so the bonuses can't hold back the
    // history. `void` marks the promises as deliberately not awaited.
    void wallet.getWalletTransactionData();
    void wallet.getBonusList();
  }, ['wallet', 'booking']);
  // A refresh goes through `filter`, as a choice in the menu does, and not through the two loads
  // above, so it doesn't ask for the bonuses again by itself.
  return (
    <Screen
      title={t('my_wallet')}
      cards
      width={720}
      actions={<HowToUse lines={uses.map((line) => t(line))} />}
      onRefresh={async () => wallet.filter('')}
    >
      <WalletTopCard wallet={wallet} />
      <WalletBanners wallet={wallet} />
      <WalletListView wallet={wallet} />
    </Screen>
  );
});

/**
 * Built once for the module and shared by all renders, which is fine because a React element is
 * never changed. The history shows it as the placeholder of its list.
 */
const placeholder = (
  <div aria-busy className="flex flex-col">
    {[1, 2, 3, 4].map((row) => (
      <Skeleton key={row} className="my-3 h-14" />
    ))}
  </div>
);

/**
 * The balance is taken out of the controller in the parameter list, which still runs inside the
 * observer's render, so MobX tracks it. Passing the bare number from `WalletScreen` would make the
 * whole screen depend on it instead.
 */
const WalletTopCard = observer(function WalletTopCard({ wallet: { balance } }: { wallet: WalletController }) {
  // Only an undefined balance shows the dots; a balance of 0 is a real amount and is written as a
  // price. The hint and the button for adding money need `addToFundWallet` to be set, so a missing
  // setting hides them both.
  return (
    <section className="to-primary relative overflow-hidden rounded-2xl bg-linear-to-br from-[#0b7a37] p-5 text-white">
      <img
        src={Images.walletBackground}
        alt=""
        className="tablet:hidden absolute end-0 bottom-0 h-28 opacity-40"
      />
      <div className="relative flex flex-wrap items-end justify-between gap-3">
        {/* On phones, the balance has the full width even while it loads, or the button would jump below it
            later. */}
        <div className="max-tablet:basis-full max-tablet:@container">
          <p className="text-white/85">{t('your_balance')}</p>
          <p dir="ltr" className="text-huge leading-tight font-bold">
            {balance === undefined ? '…' : <WholeLine>{PriceConverter.exactly(balance)}</WholeLine>}
            {configuration().addToFundWallet && (
              <Tooltip text={t('add_fund_instruction')} className="ms-2 inline-flex align-middle">
                <button
                  type="button"
                  aria-label={t('add_fund_instruction')}
                  className="icon-button -m-3 size-11 text-white/70"
                >
                  <Info size={18} />
                </button>
              </Tooltip>
            )}
          </p>
        </div>
        {configuration().addToFundWallet && (
          <Button icon={<Plus size={20} />} className="text-primary! bg-white!" onClick={openAddFund}>
            {t('add_fund')}
          </Button>
        )}
      </div>
    </section>
  );
});

/** Carousel of the bonuses for adding money. */
const WalletBanners = observer(function WalletBanners({ wallet }: { wallet: WalletController }) {
  // `offers` is undefined until the first answer, so loading, failure and an empty list are three
  // separate cases below.
  const { value: offers, failed } = wallet.bonusList;
  // This has to come before the placeholder: after a failed first load `offers` can still be
  // undefined, and the placeholder would stay for good. While loading, `offers?.length` is
  // undefined and not 0, so the check lets the placeholder through.
  if (configuration().addToFundWallet === false || failed || offers?.length === 0) return null;
  // A placeholder keeps the list below from moving when the bonuses arrive.
  if (!offers) {
    // The three lines stand for the title, the description and the last day of a bonus. The
    // transparent border takes the same room as the coloured one of the real card.
    return (
      <div aria-busy className="card mt-4 border border-transparent p-4">
        <TextSkeleton className="w-1/2" />
        <TextSkeleton className="w-3/4" />
        <TextSkeleton className="text-small mt-1 w-1/3" />
      </div>
    );
  }
  // A bonus without an end date leaves out the whole line. The day goes into the translated
  // sentence as an element and not as a string, so that `lang` can mark it as English within a
  // text in another language.
  return (
    <Carousel label={t('earned_by_bonus')} every={7} className="mt-4">
      {offers.map(({ id, bonusTitle, shortDescription, endDate }) => (
        <section key={id} className="border-accent/50 bg-accent/8 h-full rounded-xl border p-4">
          <h2 className="text-brand font-bold">{bonusTitle}</h2>
          <p>{shortDescription}</p>
          {endDate && (
            <p className="text-small text-hint mt-1">
              {richText(t('valid_till'), { day: <span lang="en">{showDay(readWallClock(endDate))}</span> })}
            </p>
          )}
        </section>
      ))}
    </Carousel>
  );
});

/** Returns the text for a type of transaction. */
function kindOf(type = '') {
  const kind = walletTransactionSortingList.find(({ value }) => value === type);
  // A listed type gets the same title as in the filter menu, so the two agree. A type that the
  // list doesn't know goes to `translate` as it came, and so does a missing one, whatever entry it
  // matches.
  return kind && type ? t(kind.title) : translate(type);
}

const WalletListView = observer(function WalletListView({ wallet }: { wallet: WalletController }) {
  // Undefined when no entry has the controller's type; the button then falls back to the text for
  // all transactions.
  const chosen = walletTransactionSortingList.find(({ value }) => value === wallet.type);
  // A transaction whose `toUserAccount` is `balance_pending` is labelled as pending whatever its
  // type is; `kindOf` is asked only for the others.
  return (
    <section className="mt-6">
      <div className="flex items-center justify-between gap-3">
        <TitleWidget>{t('wallet_history')}</TitleWidget>
        <MenuButton
          label={t('filter_data')}
          className="button button-outlined button-small"
          actions={walletTransactionSortingList.map(({ title, value }) => ({
            label: t(title),
            chosen: value === wallet.type,
            onClick: () => wallet.filter(value),
          }))}
        >
          {t(chosen?.title ?? 'all_transactions')}
          <ChevronDown size={16} aria-hidden />
        </MenuButton>
      </div>
      <div className="card mt-2 px-4">
        <MoreList
          gap={0}
          list={wallet.transactionList}
          keyOf={({ id = '' }) => id}
          row={(transaction) => (
            <TransactionItem
              transaction={transaction}
              label={
                transaction.toUserAccount === 'balance_pending'
                  ? t('balance_pending')
                  : kindOf(transaction.trxType)
              }
              show={(amount) => PriceConverter.exactly(amount)}
            />
          )}
          placeholder={placeholder}
          empty={<NoDataScreen type="transaction" text="no_transaction_yet" />}
        />
      </div>
    </section>
  );
});
