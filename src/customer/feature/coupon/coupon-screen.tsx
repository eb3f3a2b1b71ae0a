/*
 * Shows the customer's coupons in two tabs, active and expired, each coupon as a voucher card. The
 * lists live in the coupon controller, not in the screen, so the reload that follows applying or
 * removing a coupon lands in the same `Load` that is drawn here. If both lists are empty, one
 * picture replaces the banner and tabs; if only the chosen one is empty, the tabs stay and a short
 * notice appears below them.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Images } from '#/customer/images';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { CouponController } from './coupon-controller';
import { Voucher } from './voucher';

export default observer(function CouponScreen() {
  const { coupons } = find(CouponController);
  const load = () => find(CouponController).getCouponList();
  // The two values are also the keys of the loaded lists, so `lists[tab]` picks the list directly.
  // Rename them together with the keys that `getCouponList` returns.
  const [tab, setTab] = useState<'active' | 'expired'>('active');
  useFresh(load, ['booking', 'plan']);
  return (
    <Screen cards title={t('voucher')} onRefresh={load}>
      <Loaded load={coupons}>
        {(lists) =>
          lists.active.length + lists.expired.length === 0 ? (
            <NoDataScreen type="coupon" />
          ) : (
            <>
              <img
                src={Images.offerBanner}
                alt=""
                className="tablet:h-35 desktop:h-54 mb-4 h-23 w-full rounded-xl object-cover object-bottom"
              />
              <Tabs
                look="pill"
                label={t('voucher')}
                value={tab}
                onChange={setTab}
                tabs={[
                  { value: 'active', label: t('current_voucher'), count: lists.active.length },
                  { value: 'expired', label: t('used_voucher'), count: lists.expired.length },
                ]}
                className="mb-4"
              />
              {lists[tab].length > 0 ? (
                <ul className="tablet:grid-cols-2 grid gap-3">
                  {lists[tab].map((coupon, index) => (
                    <li key={coupon.id ?? index}>
                      <Voucher coupon={coupon} isExpired={tab === 'expired'} />
                    </li>
                  ))}
                </ul>
              ) : (
                <EmptyView
                  title={t(tab === 'active' ? 'no_active_coupon_found' : 'no_expired_coupon_found')}
                />
              )}
            </>
          )
        }
      </Loaded>
    </Screen>
  );
});
