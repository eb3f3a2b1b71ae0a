import { ChevronDown, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { CustomerScreen } from '#/customer/common/customer-screen';
import { savedAddress } from '#/customer/common/saved-address';
import { MvLocationSheet } from '#/customer/feature/location/location-sheet';
import { UserController } from '#/customer/feature/profile/user-controller';
import { fullName } from '#/customer/feature/profile/user-info-model';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

export const HomeTab = observer(function HomeTab() {
  const user = find(UserController).userInfoModel;
  return (
    <CustomerScreen back={false} title="Morvane">
      <h1 className="text-over-large mt-6 font-bold text-balance">
        {t('welcome_name', { name: (user && fullName(user)) || t('guest') })}
      </h1>
      <button
        type="button"
        className="text-hint -ms-2 mt-1 flex min-h-11 items-center gap-1.5 self-start rounded-lg p-2 text-start"
        onClick={MvLocationSheet.show}
      >
        <MapPin size={18} className="shrink-0" aria-hidden />
        {savedAddress.read()?.address}
        <ChevronDown size={18} className="shrink-0" aria-hidden />
      </button>
    </CustomerScreen>
  );
});
