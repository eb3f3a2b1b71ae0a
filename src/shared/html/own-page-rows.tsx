import { FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/shared/side/side';
import { Row } from '#/ui/lists/rows';

import { titleOfPage } from './html-type';

/** Menu rows for the pages that Morvane's office has added to the usual ones. */
export const OwnPageRows = observer(function OwnPageRows({ pageOf }: { pageOf: (key: string) => string }) {
  return configuration().businessPages?.map(
    ({ pageKey, title }) =>
      pageKey &&
      title &&
      !titleOfPage(pageKey) && <Row key={pageKey} icon={FileText} title={title} to={pageOf(pageKey)} />,
  );
});
