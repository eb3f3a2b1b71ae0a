/*
 * Shows the address book and leaves the look of an entry to the caller. The component has
 * `LocationController` fetch the addresses but renders from the controller's shared `addressList`,
 * so pages that use this list see the same entries. The caller can narrow the list with `shows`
 * and says what stands in place of an empty one.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties, ReactNode } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { Loaded } from '#/shared/api/loaded';
import { useFresh } from '#/shared/news/use-fresh';
import { find } from '#/ui/registry';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';

interface AddressListProps {
  children: (address: AddressModel) => ReactNode;
  /**
   * Without it, the whole address book is shown.
   */
  shows?: (address: AddressModel) => boolean;
  /**
   * Also shown if the address book has entries but `shows` lets none of them through.
   */
  empty: ReactNode;
  className?: string;
}

/**
 * Takes the same `className` as the list, so the placeholders stand in the same columns as the
 * entries that replace them.
 */
export const AddressListShimmer = ({ className }: { className: string }) => (
  <Skeletons count={3} className={className}>
    <div className="card flex items-center gap-3 p-3">
      <Skeleton className="size-10 rounded-full" />
      <div className="flex-1">
        <TextSkeleton className="w-1/4" />
        <TextSkeleton className="text-small w-3/4" />
      </div>
    </div>
  </Skeletons>
);

/** The customer's address book. It is loaded again whenever a page shows it. */
export const AddressList = observer(function AddressList({
  children,
  shows = () => true,
  empty,
  className = 'flex flex-col gap-3',
}: AddressListProps) {
  const locations = find(LocationController);
  useFresh(() => locations.getAddressList(), ['address']);
  return (
    <Loaded load={locations.addressList} placeholder={<AddressListShimmer className={className} />}>
      {(all) => {
        const addresses = all.filter(shows);
        return addresses.length > 0 ? (
          <ul className={className}>
            {addresses.map((address, index) => (
              <li key={address.id ?? index} className="rise-in" style={{ '--index': index } as CSSProperties}>
                {children(address)}
              </li>
            ))}
          </ul>
        ) : (
          empty
        );
      }}
    </Loaded>
  );
});
