import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { unlessShort } from '#/shared/phone/call';
import { CallButton } from '#/shared/phone/call-button';
import { phoneText } from '#/shared/phone/phone-text';
import type { ProviderData } from '#/shared/provider/provider-model';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import type { User } from '#/shared/records/person';
import { side } from '#/shared/side/side';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { customersAddress, placeOf } from './service-place';

interface PersonCardProps {
  title: string;
  name: string | undefined;
  /** Phone number, or an e-mail address if there is none. */
  contact?: string | undefined;
  /** Number that the call button dials, if it isn't `contact`. An empty one hides the button. */
  phone?: string;
  picture: string | undefined;
  isVerified?: boolean | undefined;
  children?: ReactNode;
}

/** Card with a person or business involved in a booking, and a call button. */
const PersonCard = observer(function PersonCard({
  title,
  name,
  contact = '',
  phone = contact,
  picture,
  isVerified = false,
  children,
}: PersonCardProps) {
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{title}</h2>
      <div className="flex items-center gap-3">
        <Picture
          src={picture}
          alt=""
          placeholder={SharedImages.userPlaceHolder}
          className="size-12 rounded-full"
        />
        <div className="min-w-0 flex-1">
          <p className="line-clamp-2 font-medium">
            {name}
            {isVerified && <VerifiedMark className="ms-1 inline align-[-2px]" />}
          </p>
          {contact && (
            <p dir="ltr" className="text-hint text-start wrap-anywhere">
              {phoneText(contact)}
            </p>
          )}
        </div>
        <CallButton round phone={phone} name={name} />
      </div>
      {children}
    </section>
  );
});

export const ProviderInfo = observer(function ProviderInfo({ provider }: { provider: ProviderData }) {
  const { id, companyName, companyPhone, logoFullPath, verifiedBadge } = provider;
  const page = id && side().links.provider?.(id);
  return (
    <PersonCard
      title={t('provider-admin')}
      name={companyName}
      contact={companyPhone}
      picture={logoFullPath}
      isVerified={verifiedBadge}
    >
      {page && (
        <PageLink to={page} className="button button-outlined mt-4 w-full">
          {t('mv_provider_profile')}
        </PageLink>
      )}
    </PersonCard>
  );
});

const fullName = ({ firstName = '', lastName = '' }: Pick<User, 'firstName' | 'lastName'>) =>
  `${firstName} ${lastName}`.trim();

export const ServiceManInfo = observer(function ServiceManInfo({
  user,
  children,
}: {
  user: User;
  children?: ReactNode;
}) {
  return (
    <PersonCard
      title={t('provider-serviceman')}
      name={fullName(user)}
      contact={user.phone}
      picture={user.profileImageFullPath}
    >
      {children}
    </PersonCard>
  );
});

/** Returns the contact person at the booking's address, or the customer if there is none. */
export function contactOf(booking: BookingDetailsContent) {
  const customer = booking.customer ?? booking.booking?.customer ?? {};
  // The address of a single visit may have no contact person: then use the one of the whole repeated booking.
  const { contactPersonName, contactPersonNumber } =
    [booking.serviceAddress, booking.booking?.serviceAddress].find(
      (address) => address?.contactPersonName || address?.contactPersonNumber,
    ) ?? {};
  return {
    name: contactPersonName || fullName(customer),
    contact: contactPersonNumber || customer.phone || customer.email,
    picture: customer.profileImageFullPath,
  };
}

export const CustomerInfo = observer(function CustomerInfo({ booking }: { booking: BookingDetailsContent }) {
  const person = contactOf(booking);
  // Customers need no button to call themselves.
  const phone = side().role === 'customer' ? '' : unlessShort(person.contact);
  const { isAtProvider } = placeOf(booking);
  // If the job is at the customer's address, `BookingServiceLocation` shows it.
  const address =
    side().role === 'serviceman' && isAtProvider ? customersAddress(booking)?.address : undefined;
  return (
    <PersonCard title={t('customer_info')} {...person} phone={phone}>
      {address && (
        <p className="text-hint mt-3 wrap-anywhere">
          {t('address_info')}: {address}
        </p>
      )}
    </PersonCard>
  );
});
