/*
 * Shows one serviceman with his contact data, booking counts and identity pictures. The screen
 * fetches him by `id` into a `Load` of its own, and `Loaded` hands the result to `Details`, or to
 * an empty view if there is nobody. One `load` function serves both `useFresh` and the refresh of
 * the screen, so both fill the same `Load`.
 */
import { IdCard, Mail, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Images } from '#/provider/images';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { openImageDialog } from '#/shared/images/image-dialog';
import { useFresh } from '#/shared/news/use-fresh';
import { call } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import { Chip } from '#/ui/chip';
import { useLayer } from '#/ui/layer';
import { Row, Rows } from '#/ui/lists/rows';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t, translate } from '#/ui/texts';

import { ManageServiceman } from './manage-serviceman';
import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { nameOf, type ServicemanModel } from './serviceman-model';

interface ServicemanDetailsProps {
  /**
   * Id of the serviceman himself, as in `ServicemanModel.id`, and not the id of his account.
   */
  id: string;
  /**
   * Whether the user came from the dashboard. Then the page has the menu to edit or remove the serviceman.
   */
  fromDashboard?: boolean;
}

export default observer(function ServicemanDetails({ id, fromDashboard = false }: ServicemanDetailsProps) {
  const layer = useLayer();
  // The function makes the `Load` once, at the first render. A `Load` made in the body of the
  // component would be a new, empty one at each render, and what was fetched would be lost.
  const [shown] = useState(() => new Load<ServicemanModel | null>());
  const load = () => shown.from(() => find(PvServicemanSetupController).getServiceman(id));
  // The page shows counts of bookings, which can change while the team stays the same, so
  // `booking` stands beside `team`.
  useFresh(load, ['team', 'booking']);
  // Read outside `Loaded` because the menu in the title bar needs him too. Without a value there
  // is no menu, even with `fromDashboard`. Removing him through the menu closes this layer, as it
  // would have nobody left to show.
  const serviceman = shown.value;
  return (
    <Screen
      cards
      width={720}
      title={t('serviceman_details')}
      onRefresh={load}
      actions={
        fromDashboard &&
        serviceman && <ManageServiceman serviceman={serviceman} onDeleted={() => layer.close()} />
      }
    >
      <Loaded load={shown}>
        {(one) =>
          one ? (
            <Details serviceman={one} />
          ) : (
            <EmptyView picture={Images.serviceManImage} title={t('serviceman_is_gone')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * A missing phone number, email address or identity number leaves out its row. A missing count is
 * shown as 0, so `{ ongoing: 3 }` gives 3, 0 and 0. Phone and identity numbers are set left to
 * right, so that they stay readable in a language written from right to left.
 */
const Details = observer(function Details({ serviceman }: { serviceman: ServicemanModel }) {
  const { user, bookingsCount } = serviceman;
  // The default lets `length` and `map` work for an account without identity pictures, whose
  // section is then left out.
  const { phone, email, identificationType, identificationNumber, identificationImageFullPath = [] } = user;
  const name = nameOf(serviceman);
  return (
    <div className="flex flex-col gap-3">
      <section className="card flex flex-col items-center p-5 text-center">
        <Picture
          src={user.profileImageFullPath}
          alt=""
          placeholder={Images.userPlaceHolder}
          className="size-25 rounded-full"
        />
        <h2 className="text-extra-large mt-3 font-bold wrap-anywhere">{name}</h2>
        {!user.isActive && <Chip>{t('inactive')}</Chip>}
        <dl className="divide-line mt-5 grid w-full grid-cols-3 divide-x">
          {(['ongoing', 'completed', 'canceled'] as const).map((status) => (
            <div key={status} className="flex flex-col-reverse px-1">
              <dt className="text-small text-hint">{t(status)}</dt>
              <dd className="text-extra-large font-bold">{digits(bookingsCount?.[status] ?? 0)}</dd>
            </div>
          ))}
        </dl>
      </section>
      <Rows>
        {phone && (
          <Row icon={Phone} title={<span dir="ltr">{phoneText(phone)}</span>} onClick={() => call(phone)} />
        )}
        {email && <Row icon={Mail} title={email} />}
        {identificationNumber && (
          <Row
            icon={IdCard}
            title={<span dir="ltr">{identificationNumber}</span>}
            note={translate(identificationType ?? '')}
          />
        )}
      </Rows>
      {identificationImageFullPath.length > 0 && (
        <section className="card p-4">
          <h2 className="text-large mb-3 font-bold">{t('identity_pictures')}</h2>
          <ul className="tablet:grid-cols-2 grid gap-3">
            {identificationImageFullPath.map((image, index) => (
              <li key={image}>
                <button
                  type="button"
                  aria-label={t('open_image', { number: index + 1 })}
                  onClick={() => openImageDialog({ image, title: name })}
                  className="block w-full overflow-hidden rounded-lg"
                >
                  <Picture src={image} alt="" className="h-45 w-full" />
                </button>
              </li>
            ))}
          </ul>
        </section>
      )}
    </div>
  );
});
