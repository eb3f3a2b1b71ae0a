/*
 * Lets the customer apply a coupon by typing its code or by choosing one from a list. Opening the
 * panel also starts loading the list, and the panel follows that load through the shared
 * CouponController. The form works independently of the list, so a code can be typed while the
 * list is still loading. Both ways end by closing the panel's own layer.
 */
import { TicketPercent } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { whenDone } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CouponController } from './coupon-controller';
import { Voucher } from './voucher';

/** Opens a panel in which the customer types a coupon's code or chooses a coupon from the list. */
export function openCoupons() {
  // Requested on every opening and not awaited, so the panel appears at once and fills in its list
  // later.
  void find(CouponController).getCouponList();
  const options = { title: t('add_coupon'), width: 480 };
  // The layout is read once, at opening: a panel opened as a sheet stays one even if the window
  // becomes wider.
  return layout.isDesktop
    ? navigator.dialog(<CouponBottomSheetWidget />, options)
    : navigator.sheet(<CouponBottomSheetWidget />, options);
}

const CouponBottomSheetWidget = observer(function CouponBottomSheetWidget() {
  // The form and the vouchers close this layer and not whatever is on top at that moment, which
  // matters because applying a coupon takes time.
  const layer = useLayer();
  const coupons = find(CouponController);
  // Lives only as long as the panel, so each opening starts with an empty field. The text is
  // passed to applyCoupon exactly as typed; autoCapitalize only affects on-screen keyboards and
  // doesn't convert lower-case letters.
  const [code, setCode] = useState('');
  return (
    <div className="grid gap-4 px-5 pt-2 pb-5">
      <Form
        send={() => whenDone(coupons.applyCoupon(code), () => layer.close())}
        className="flex items-start gap-2"
      >
        <TextField
          hideLabel
          label={t('enter_coupon')}
          placeholder={t('enter_coupon')}
          autoCapitalize="characters"
          autoComplete="off"
          spellCheck={false}
          value={code}
          onChange={setCode}
          before={<TicketPercent size={20} aria-hidden className="text-hint" />}
        />
        <Button type="submit">{t('apply')}</Button>
      </Form>
      <Loaded load={coupons.coupons}>
        {({ active }) =>
          active.length > 0 ? (
            <section>
              <h3 className="mb-2 font-medium">{t('available_promo')}</h3>
              <ul className="grid gap-3">
                {active.map((coupon, index) => (
                  <li key={coupon.id ?? index}>
                    <Voucher coupon={coupon} onUse={() => layer.close()} />
                  </li>
                ))}
              </ul>
            </section>
          ) : (
            <NoDataScreen type="coupon" />
          )
        }
      </Loaded>
    </div>
  );
});
