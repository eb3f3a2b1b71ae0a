import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/** Divider with the word "or" between two ways to sign in. */
export const Or = observer(function Or() {
  return (
    <div className="text-hint text-default my-5 flex items-center gap-3">
      <hr className="border-line flex-1" />
      {t('or')}
      <hr className="border-line flex-1" />
    </div>
  );
});
