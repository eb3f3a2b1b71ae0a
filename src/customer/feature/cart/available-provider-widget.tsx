/*
 * Opens a dialog or sheet in which the customer picks a provider for the cart, or leaves the
 * choice open. The opening function starts the request and passes the running load to the widget,
 * which keeps the pick in its own state. Nothing changes in the cart until the customer confirms.
 * Then the cart controller stores the pick, and the layer closes with `true`, which becomes the
 * result for the caller.
 */
import { UsersRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { ask } from '#/shared/api/ask';
import { whenDone } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { ProviderData } from '#/shared/provider/provider-model';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { many } from '#/shared/records/record';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/fields/choice';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CartController } from './cart-controller';
import { CartRepo } from './cart-repo';

type Providers = readonly ProviderData[];

/** Lets the customer choose a provider for the cart. Returns true once the server has stored the choice. */
export function openAvailableProviders() {
  // Each opening gets its own load, so providers of an earlier subcategory can't show up. Because
  // it is created outside the widget, rendering again doesn't repeat the request.
  const providers = new Load<Providers>();
  // Read once at opening, so the list stays tied to this subcategory even if the cart changes
  // while the layer is open.
  const { subcategoryId } = find(CartController);
  void providers.from(() =>
    ask(find(CartRepo).getProviderBasedOnSubcategory(subcategoryId), many(ProviderData).read),
  );
  const view = <AvailableProviderWidget providers={providers} />;
  const options = { title: t('available_providers'), width: 480 };
  // Both kinds of layer take the same view and options, and resolve `result` with the value given
  // to `layer.close`.
  return layout.isDesktop
    ? navigator.dialog<boolean>(view, options).result
    : navigator.sheet<boolean>(view, options).result;
}

const AvailableProviderWidget = observer(function AvailableProviderWidget({
  providers,
}: {
  providers: Load<Providers>;
}) {
  const layer = useLayer<boolean>();
  const cart = find(CartController);
  // If the cart's provider isn't in the loaded list any more, no option is selected.
  const [picked, setPicked] = useState(cart.preselectedProvider?.id ?? '');
  // An empty string stands for "let choose for you" and is valid without a list. Any other id must
  // be in the loaded list, so with "a" picked and only "b" and "c" loaded this is false.
  const isOffered = picked === '' || providers.value?.some(({ id }) => id === picked);
  // Keep undefined apart from the empty string: undefined selects no option and disables the
  // confirm button, while the empty string is a real choice that goes to `updateProvider`.
  const chosen = isOffered ? picked : undefined;

  return (
    <>
      <div className="px-5 pt-1 pb-3">
        {cart.checkProviderUnavailability() && (
          <p role="alert" className="text-danger mb-3 text-center">
            {t('your_selected_provider_is_unavailable_right_now')}
          </p>
        )}
        <Loaded load={providers}>
          {(list) => (
            <>
              <p className="text-hint mb-3 text-center">
                {t(list.length === 1 ? 'provider_available' : 'providers_available', {
                  count: list.length,
                })}
              </p>
              <Choice
                hideLabel
                look="cards"
                label={t('available_providers')}
                value={chosen}
                onChange={setPicked}
                options={[
                  { value: '', label: t('let_choose_for_you'), icon: <Anyone /> },
                  ...list.map((provider) => ({
                    value: provider.id ?? '',
                    label: provider.companyName ?? '',
                    note: (
                      <span className="flex items-center gap-1.5">
                        <MvRatingInline {...provider} />
                        {provider.verifiedBadge && <VerifiedMark />}
                      </span>
                    ),
                    icon: (
                      <Picture
                        src={provider.logoFullPath}
                        alt=""
                        className="size-11 rounded-lg"
                        placeholder={<UsersRound size={20} />}
                      />
                    ),
                  })),
                ]}
              />
            </>
          )}
        </Loaded>
      </div>
      <div className="bg-card sticky bottom-0 px-5 pt-2 pb-5">
        <Button
          wide
          disabled={!providers.value || chosen === undefined}
          onClick={() => whenDone(cart.updateProvider(chosen), () => layer.close(true))}
        >
          {t('confirm')}
        </Button>
      </div>
    </>
  );
});

/**
 * Icon of the option without a particular provider. It has the size of the provider logos, so that
 * the labels of all options line up.
 */
const Anyone = () => (
  <span className="bg-soft text-brand grid size-11 shrink-0 place-items-center rounded-lg">
    <UsersRound size={20} aria-hidden />
  </span>
);
