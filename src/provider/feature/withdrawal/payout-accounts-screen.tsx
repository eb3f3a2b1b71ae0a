/*
 * Lists the provider's payout accounts as cards, each with a menu to switch, mark, edit or remove
 * it. The list comes from the controller's `paymentMethods`, and the menu calls the same
 * controller, so both work on one shared state. Switching and removing ask for confirmation first,
 * whereas marking as default runs at once.
 */
import { CircleCheck, Pencil, Plus, ToggleLeft, ToggleRight, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { PaymentInfoCard } from './payout-account-card';
import { PvPaymentInfoController } from './pv-payment-info-controller';
import { VerifyNote } from './verify-note';
import type { PaymentMethodItem } from './withdrawal-method';

/** The provider's accounts that receive withdrawals. */
export default observer(function PaymentInformationScreen() {
  const accounts = find(PvPaymentInfoController);
  const { paymentMethods } = accounts;
  // The topic is the one that the controller's changes carry in `about`, so the two names have to
  // stay the same.
  useFresh(() => accounts.getPaymentMethods(), ['payout']);
  // Used in two places, but not at once: inside the empty view if there are no accounts, otherwise
  // in the `adds` slot of the screen. While nothing is loaded yet, the length is undefined and the
  // slot stays empty.
  const add = (
    <PageLink to={pages.addPaymentInformation({})} className="button button-filled w-full">
      <Plus size={20} aria-hidden />
      {t('add_payment_info')}
    </PageLink>
  );
  // As long as the controller doesn't know the withdrawal methods, the cards get an empty
  // `methodFieldData`. Without the methods, a password couldn't be told from an account number and
  // would be shown in full.
  return (
    <Screen
      title={t('payment_information')}
      cards
      width={720}
      adds={Boolean(paymentMethods.value?.length) && add}
      onRefresh={() => accounts.getPaymentMethods()}
    >
      <Loaded load={paymentMethods} placeholder={<Skeletons count={2} />}>
        {(methods) =>
          methods.length === 0 ? (
            <EmptyView
              picture={SharedImages.emptyTransaction}
              title={t('no_payment_info_added_yet')}
              text={t('verify_payment_info_warning')}
            >
              {add}
            </EmptyView>
          ) : (
            <div className="flex flex-col gap-3">
              <VerifyNote />
              {methods.map((method) => (
                <PaymentInfoCard
                  key={method.id}
                  method={accounts.knowsSecrets ? method : { ...method, methodFieldData: {} }}
                  kind={accounts.kindOf(method)}
                  marksDefault
                >
                  <MethodPopupButtonWidget method={method} />
                </PaymentInfoCard>
              ))}
            </div>
          )
        }
      </Loaded>
    </Screen>
  );
});

const MethodPopupButtonWidget = observer(function MethodPopupButtonWidget({
  method,
}: {
  method: PaymentMethodItem;
}) {
  const accounts = find(PvPaymentInfoController);
  // A missing `isActive` counts as off, as it does in `setActive` of the controller, so the menu
  // then offers to switch the account on.
  const { id = '', methodName = '', isActive = false, isDefault = false } = method;
  const askToSwitch = () => {
    // The entry stays enabled for the default account and explains itself with a message instead.
    // Only switching off is refused; a default account that is off goes on to the question.
    if (isDefault && isActive) return showMessage(t('can_not_change_default_method_status'), { toast: true });
    return confirm({
      title: t(isActive ? 'switch_off_account' : 'switch_on_account', { name: methodName }),
      description: t(isActive ? 'switched_off_account_text' : 'switched_on_account_text'),
      yes: t(isActive ? 'switch_off' : 'switch_on'),
      // Passes the wanted state rather than "toggle". If the account has been switched elsewhere
      // since this list was loaded, `setActive` notices and sends nothing.
      run: () => accounts.setActive(id, !isActive),
    });
  };
  const askToDelete = () =>
    confirm({
      title: t('delete_payment_info', { name: methodName }),
      description: t('are_you_sure_delete_payment_info'),
      yes: t('remove'),
      danger: true,
      // Not reachable for the default account, whose menu entry is disabled.
      run: () => accounts.delete(id),
    });
  // The icon shows the present state, while the label beside it names what a click does.
  const Toggle = isActive ? ToggleRight : ToggleLeft;
  return (
    <MenuButton
      label={methodName}
      actions={[
        { label: t(isActive ? 'switch_off' : 'switch_on'), icon: <Toggle size={20} />, onClick: askToSwitch },
        {
          label: t('mark_as_default'),
          icon: <CircleCheck size={20} />,
          disabled: isDefault,
          onClick: () => accounts.markAsDefault(id),
        },
        {
          label: t('edit'),
          icon: <Pencil size={20} />,
          // The same page adds and edits accounts; the id makes it open the saved one.
          onClick: () => navigator.to(pages.addPaymentInformation({ id })),
        },
        {
          label: t('remove'),
          icon: <Trash2 size={20} />,
          danger: true,
          disabled: isDefault,
          onClick: askToDelete,
        },
      ]}
    />
  );
});
