/*
 * Shows the update view with the store address from the configuration; any `update` value other
 * than 'update' gives the maintenance picture and `isUpdate` false.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { UpdateView } from '#/shared/start/update-view';

export default observer(function UpdateScreen({ update }: { update: string }) {
  const isUpdate = update === 'update';
  const picture = isUpdate ? Images.update : Images.maintenance;
  return <UpdateView isUpdate={isUpdate} picture={picture} store={configuration().appUrlPlaystore} />;
});
