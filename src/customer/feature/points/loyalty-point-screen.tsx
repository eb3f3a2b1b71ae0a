/*
 * Shows the customer's points and their history, and opens a sheet where points are converted to
 * money. The screen creates one `LoyaltyPointController` and hands it to the sheet, so both show
 * the same numbers. The sheet checks the entered number and leaves the conversion to the
 * controller.
 */
import { ArrowLeftRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { HowToUse } from '#/customer/feature/wallet/how-to-use';
import { Images } from '#/customer/images';
import { whenDone } from '#/shared/api/change';
import { NoDataScreen } from '#/shared/images/no-data';
import { readAmount } from '#/shared/money/read-amount';
import { TransactionItem } from '#/shared/money/transaction-item';
import { changeOf } from '#/shared/money/transaction-model';
import { useFresh } from '#/shared/news/use-fresh';
import { useBackToHome } from '#/shared/push/way-home';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';
import { layout } from '#/ui/width';

import { LoyaltyPointController } from './loyalty-point-controller';

/** The customer's loyalty points with their history, and a button to convert them to money. */
export default observer(function LoyaltyPointScreen({ fromNotification }: { fromNotification?: string }) {
  useBackToHome(fromNotification);
  const [points] = useState(() => new LoyaltyPointController());
  // Loads the points at the start and again on news about the wallet or a booking. A conversion is
  // announced as a change to the wallet, so the number and the history follow it.
  useFresh(() => points.getLoyaltyPointData(), ['wallet', 'booking']);
  // The number of points has no default, because undefined means that it isn't loaded yet and is
  // shown as dots, while 0 is shown as a number. The button is disabled in both cases.
  const { loyaltyPoint, minLoyaltyPointToTransfer = 0 } = points.content;
  // Points become money in the wallet, so there is no button where the wallet is turned off.
  const convert = configuration().walletStatus !== false && (
    <Button
      wide={!layout.isDesktop}
      className={layout.isDesktop ? 'text-primary! bg-white!' : ''}
      icon={<ArrowLeftRight size={20} />}
      disabled={!loyaltyPoint}
      onClick={() =>
        void navigator.sheet(<ConvertLoyaltyPointDialog points={points} />, {
          title: t('enter_point_amount'),
          width: 480,
        })
      }
    >
      {t('convert_to_currency')}
    </Button>
  );
  // The same button is placed in the footer on a phone and inside the coloured card on a desktop.
  // If the wallet is turned off, `convert` is false, so the button and the help about converting
  // are both left out. In the history, a change of 0 or more is labelled as earned, and a negative
  // one as converted.
  return (
    <Screen
      title={t('loyalty_point')}
      cards
      width={720}
      footer={!layout.isDesktop && convert}
      onRefresh={() => points.getLoyaltyPointData()}
      actions={
        convert && (
          <HowToUse
            lines={[
              t('convert_point_hint_text'),
              t('minimum_convert_able_point', { points: minLoyaltyPointToTransfer }),
            ]}
          />
        )
      }
    >
      <section className="to-primary relative overflow-hidden rounded-2xl bg-linear-to-br from-[#0b7a37] p-5 text-white">
        <img
          src={Images.loyaltyPointBackground}
          alt=""
          className="desktop:hidden absolute end-0 bottom-0 h-28 opacity-40"
        />
        <div className="relative flex flex-wrap items-end justify-between gap-3">
          <div>
            <p className="text-white/85">{t('your_loyalty_point')}</p>
            <p className="text-huge leading-tight font-bold">
              {loyaltyPoint === undefined ? '…' : digits(loyaltyPoint)}
            </p>
          </div>
          {layout.isDesktop && convert}
        </div>
      </section>
      <TitleWidget className="mt-6">{t('point_history')}</TitleWidget>
      <div className="card mt-2 px-4">
        <MoreList
          gap={0}
          list={points.transactionList}
          keyOf={({ id = '' }) => id}
          row={(transaction) => (
            <TransactionItem
              transaction={transaction}
              label={t(changeOf(transaction) >= 0 ? 'earned_from_booking' : 'converted_wallet_money')}
              show={(amount) => t('points_count', { count: amount })}
            />
          )}
          placeholder={[1, 2, 3, 4].map((row) => (
            <Skeleton key={row} className="my-3 h-14" />
          ))}
          empty={<NoDataScreen type="transaction" text="no_transaction_yet" />}
        />
      </div>
    </Screen>
  );
});

/**
 * Asks for a number of points and converts them. It observes the controller, so if a conversion
 * finds another number on the server, the available points and the check of the entered text are
 * updated while the sheet is open.
 */
const ConvertLoyaltyPointDialog = observer(function ConvertLoyaltyPointDialog({
  points,
}: {
  points: LoyaltyPointController;
}) {
  const layer = useLayer();
  const [text, setText] = useState('');
  // Keeps the error hidden until the first attempt to send, so that an empty field isn't marked at
  // once. After that, the error follows the text as it is typed.
  const [tried, setTried] = useState(false);
  const amount = readAmount(text);
  // An undefined amount is a problem too, with a message that asks for a number.
  const problem = points.problemWith(amount);
  const { loyaltyPoint = 0, minLoyaltyPointToTransfer = 0 } = points.content;
  const convert = async () => {
    setTried(true);
    // `problem` already covers an undefined amount; the second check is there for the type. The
    // sheet closes only when the conversion is done. If the number of points has changed,
    // `convertLoyaltyPoint` returns false, and the sheet stays open so that the customer can look
    // again and send once more.
    if (!problem && amount !== undefined)
      await whenDone(points.convertLoyaltyPoint(amount), () => layer.close());
  };
  return (
    <Form send={convert} className="flex flex-col gap-4 p-5">
      <TextField
        label={t('convert_point_to_wallet_money')}
        value={text}
        onChange={setText}
        inputMode="decimal"
        maxLength={12}
        error={tried ? problem : undefined}
      />
      <div className="text-hint">
        <p className="text-ink font-medium">{t('available_point', { points: loyaltyPoint })}</p>
        <p>{t('convert_point_hint_text')}</p>
        <p>{t('minimum_convert_able_point', { points: minLoyaltyPointToTransfer })}</p>
        <p>{t('once_you_convert_point_to_money')}</p>
      </div>
      <Button type="submit" wide>
        {t('convert_to_currency')}
      </Button>
    </Form>
  );
});
