import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { configuration, side } from '#/shared/side/side';
import { SupportContacts } from '#/shared/support/support-contacts';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { titleOfPage } from './html-type';
import { HtmlViewController } from './html-view-controller';
import { PageView } from './page-view';

const support = 'support';

/** Page with Morvane's contact data and its published texts, such as the privacy policy, each in a tab. */
export default observer(function BusinessPagesScreen({ page = support }: { page?: string }) {
  const [wanted, setWanted] = useState(page);
  const tabs = (configuration().businessPages ?? []).flatMap(({ pageKey, title = '' }) => {
    const known = pageKey && titleOfPage(pageKey);
    return pageKey ? [{ value: pageKey, label: known ? t(known) : title }] : [];
  });
  // If a link names a page that was removed, show the contact data instead.
  const shown = tabs.some(({ value }) => value === wanted) ? wanted : support;
  return (
    <Screen title={t('support_and_policies')}>
      <Tabs
        label={t('support_and_policies')}
        tabs={[{ value: support, label: t('support') }, ...tabs]}
        value={shown}
        onChange={setWanted}
        className="tablet:m-0 tablet:mb-6 -mx-4 -mt-4 mb-4"
      />
      {shown === support ? (
        <SupportContacts />
      ) : (
        <PageView
          key={shown}
          source={find(HtmlViewController)}
          pageKey={shown}
          // Only servicemen see a picture above the text. Without a `placeholder`, `PageView` shows none.
          {...(side().role === 'serviceman' && { placeholder: SharedImages.businessPagePlaceholder })}
        />
      )}
    </Screen>
  );
});
