/*
 * Lists the suggestions that the user has sent, each with its status and the start of any
 * feedback. Opening the page and refreshing it both load through the controller into the same
 * `Load`, from which the page shows placeholders, the list or an empty view. A tap on a suggestion
 * opens a sheet that repeats its card above the full feedback. The list and the sheet share one
 * item component, which behaves differently in each.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeletons } from '#/ui/status/skeleton';
import { StatusChip } from '#/ui/status/status-chip';
import { digits, t, translate } from '#/ui/texts';

import { SuggestServiceController } from './suggest-service-controller';
import type { SuggestedService } from './suggested-service-model';

/** Page with the user's suggestions, and what Morvane's office has answered. */
export default observer(function SuggestedServiceListScreen() {
  // Created once per visit to the page. The form's page has its own controller, so this list
  // doesn't see what that one has loaded.
  const [suggested] = useState(() => new SuggestServiceController());
  // Makes the same call as `onRefresh` below, so both ways of loading update the list that is
  // shown.
  useFresh(() => suggested.getSuggestedServiceList(), []);
  return (
    <Screen
      title={t('service_request_list')}
      cards
      width={720}
      onRefresh={() => suggested.getSuggestedServiceList()}
    >
      <Loaded load={suggested.suggestedServiceList} placeholder={<Skeletons count={3} />}>
        {(list) =>
          list.length > 0 ? (
            <>
              <h2 className="text-large mb-3 font-bold">
                {t('request')} ({digits(list.length)})
              </h2>
              <ul className="flex flex-col gap-3">
                {list.map((suggestion) => (
                  <li key={suggestion.id} className="card card-link p-4">
                    <SuggestServiceItemView suggestion={suggestion} opens />
                  </li>
                ))}
              </ul>
            </>
          ) : (
            <EmptyView picture={SharedImages.suggestServiceIcon} title={t('no_service_request_yet')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface SuggestionProps {
  suggestion: SuggestedService;
  /** Whether a tap opens the answer of Morvane's staff to the suggestion. */
  opens?: boolean;
}

/**
 * Draws one suggestion, in the list with `opens` and in the sheet without it. In the sheet the
 * name is plain text, so the card can't open a second sheet on top of itself, and the feedback
 * excerpt is left out because the full text follows below the card.
 */
const SuggestServiceItemView = observer(function SuggestServiceItemView({
  suggestion,
  opens = false,
}: SuggestionProps) {
  const { category, serviceName = '', serviceDescription, status, adminFeedback } = suggestion;
  // Passes on the suggestion that the list already has, so opening the sheet needs no request.
  const open = () =>
    navigator.sheet(<AdminFeedbackBottomSheet suggestion={suggestion} />, { title: t('feedback_by_admin') });
  return (
    <>
      <div className="flex items-start gap-3">
        <div className="min-w-0 flex-1">
          <h3 className="font-medium wrap-anywhere">
            {opens ? (
              <button type="button" onClick={open} className="card-cover text-start">
                {serviceName}
              </button>
            ) : (
              serviceName
            )}
          </h3>
          {category && (
            <p className="text-hint text-small mt-0.5 flex items-center gap-1.5">
              <Picture src={category.imageFullPath} alt="" className="size-5 rounded-sm bg-transparent!" />
              <span className="truncate">{category.name}</span>
            </p>
          )}
        </div>
        <StatusChip status={status}>{translate(status ?? '')}</StatusChip>
      </div>
      {serviceDescription && (
        <p className="text-hint mt-2 wrap-anywhere whitespace-pre-line">{serviceDescription}</p>
      )}
      {opens && adminFeedback && (
        <p className="mt-2 line-clamp-2 wrap-anywhere">
          <span className="font-medium">{t('feedback_by_admin')}:</span> {adminFeedback}
        </p>
      )}
    </>
  );
});

/**
 * Shows the whole feedback, with its line breaks. Without feedback the text depends on the status:
 * "pending" gives `under_review`, while any other status, such as "denied", gives
 * `no_feedback_is_available`. Empty feedback counts as none, since `||` skips an empty string too.
 */
const AdminFeedbackBottomSheet = observer(function AdminFeedbackBottomSheet({ suggestion }: SuggestionProps) {
  const { adminFeedback, status } = suggestion;
  return (
    <div className="flex flex-col gap-4 px-5 pt-1 pb-6">
      <div className="card p-4">
        <SuggestServiceItemView suggestion={suggestion} />
      </div>
      <p className="wrap-anywhere whitespace-pre-line">
        {adminFeedback || t(status === 'pending' ? 'under_review' : 'no_feedback_is_available')}
      </p>
    </div>
  );
});
