import { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { change } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { NewEntry } from '#/shared/api/new-entry';
import { Fields } from '#/shared/form/fields';
import { many, under } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { side } from '#/shared/side/side';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Suggestion, SuggestServiceRepo } from './suggest-service-repo';
import { SuggestedService } from './suggested-service-model';

/** Value of the option for services that fit no category. */
const others = 'others';

/** Form to suggest a service that is missing in the app. */
export class SuggestionForm extends Fields<Suggestion> {
  entry: NewEntry<SuggestedService, Suggestion> | undefined;

  constructor() {
    super({ categoryId: '', serviceName: '', serviceDescription: '' });
  }

  /** Error texts for fields without a value. */
  get problems() {
    const { categoryId, serviceName, serviceDescription } = this.values;
    return {
      category: categoryId ? undefined : t('select_category'),
      name: serviceName.trim() ? undefined : t('provide_your_desired_service_name'),
      description: serviceDescription.trim() ? undefined : t('provide_some_details_about_your_service'),
    };
  }

  get isComplete() {
    return !Object.values(this.problems).some(Boolean);
  }

  get sent(): Suggestion {
    const { categoryId, serviceName, serviceDescription } = this.values;
    return {
      categoryId: categoryId === others ? '' : categoryId,
      serviceName: serviceName.trim(),
      serviceDescription: serviceDescription.trim(),
    };
  }
}

const isSame = (row: SuggestedService, { categoryId, serviceName, serviceDescription }: Suggestion) =>
  (row.categoryId ?? '') === categoryId &&
  row.serviceName === serviceName &&
  row.serviceDescription === serviceDescription;

/** Lets users suggest services that the app doesn't offer yet. */
export class SuggestServiceController {
  readonly categoryList = new Load<readonly CategoryModel[]>();
  readonly suggestedServiceList = new Load<readonly SuggestedService[]>();
  private readonly repo = find(SuggestServiceRepo);

  getCategoryList() {
    return this.categoryList.from(
      DataSyncHelper.ask((source) => this.repo.getCategoryList(source), under('data', many(CategoryModel))),
    );
  }

  /** Options of the category field. Only providers can also choose "Others", for a service that fits no category. */
  get categories() {
    const list = (this.categoryList.value ?? []).map(({ id = '', name = '' }) => ({
      value: id,
      label: name,
    }));
    return side().role === 'provider' ? [...list, { value: others, label: t('others') }] : list;
  }

  getSuggestedServiceList() {
    return this.suggestedServiceList.from(() => this.ask());
  }

  submitNewServiceRequest(form: SuggestionForm, earlier?: SuggestionForm) {
    const entry = (form.entry ??= new NewEntry(
      {
        // Send nothing if the same suggestion has arrived already. A corrected one is sent as a new
        // suggestion, since a sent one can't be edited.
        send: async (arrived, body) =>
          arrived && isSame(arrived, body) ? new Answer(200, {}) : this.repo.submitNewServiceRequest(body),
        list: () => this.ask(),
        isSame,
      },
      earlier?.sent,
    ));
    return change(entry.send(form.sent), { isDone: entry.hasArrived });
  }

  private ask() {
    return ask(this.repo.getSuggestedServiceList(), under('data', many(SuggestedService)));
  }
}
