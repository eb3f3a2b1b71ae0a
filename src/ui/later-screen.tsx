import { observer } from 'mobx-react-lite';

import { EmptyView } from './empty-view';
import { Screen } from './screen';
import { type TextKey, t } from './texts';

/** Stands for a page whose screen doesn't exist yet. */
export const laterScreen = (title: TextKey, { back = true } = {}) =>
  observer(function LaterScreen() {
    return (
      <Screen title={t(title)} back={back}>
        <EmptyView title={t('coming_soon')} />
      </Screen>
    );
  });
