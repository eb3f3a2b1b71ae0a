/*
 * Builds a page component from a title key: the customer's frame with that title, a back button
 * unless switched off, and a "coming soon" note.
 */
import { observer } from 'mobx-react-lite';

import { EmptyView } from '#/ui/empty-view';
import { type TextKey, t } from '#/ui/texts';

import { CustomerScreen } from './customer-screen';

/** Stands for a page whose screen doesn't exist yet. */
export const titledScreen = (title: TextKey, { back = true } = {}) =>
  observer(function TitledScreen() {
    return (
      <CustomerScreen title={t(title)} back={back}>
        <EmptyView title={t('coming_soon')} />
      </CustomerScreen>
    );
  });
