import { observable } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many, under } from '#/shared/records/record';
import { CategoryModel } from '#/shared/service/category-model';
import { side } from '#/shared/side/side';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SuggestServiceRepo } from './suggest-service-repo';
import { SuggestedService } from './suggested-service-model';
import { thank } from './thanks';

/** Stands for what belongs to none of the categories. */
const others = 'others';

/** The form for a service that somebody misses. Each opening begins with an empty one. */
export class SuggestServiceController {
  readonly categoryList = new Load<readonly CategoryModel[]>();
  /** The page explains itself before it shows its fields. */
  @observable accessor showInputField = false;
  @observable accessor isLoading = false;
  @observable accessor categoryId = '';
  @observable accessor serviceName = '';
  @observable accessor serviceDescription = '';
  @observable private accessor isChecked = false;
  private readonly repo = find(SuggestServiceRepo);

  getCategoryList() {
    return this.categoryList.from(
      DataSyncHelper.ask((source) => this.repo.getCategoryList(source), under('data', many(CategoryModel))),
    );
  }

  /** What can be chosen. Who offers services may have one in mind that no category holds. */
  get categories() {
    const list = (this.categoryList.value ?? []).map(({ id = '', name = '' }) => ({
      value: id,
      label: name,
    }));
    return side().role === 'provider' ? [...list, { value: others, label: t('others') }] : list;
  }

  /** What is missing, by the fields; nothing before the first try. */
  get problems() {
    if (!this.isChecked) return {};
    return {
      category: this.categoryId ? undefined : t('select_category'),
      name: this.serviceName.trim() ? undefined : t('provide_your_desired_service_name'),
      description: this.serviceDescription.trim() ? undefined : t('provide_some_details_about_your_service'),
    };
  }

  /** False when something is missing. */
  async submitNewServiceRequest() {
    this.isChecked = true;
    if (Object.values(this.problems).some(Boolean)) return false;
    this.isLoading = true;
    const { topPage } = navigator;
    const answer = await this.repo.submitNewServiceRequest({
      categoryId: this.categoryId === others ? '' : this.categoryId,
      serviceName: this.serviceName.trim(),
      serviceDescription: this.serviceDescription.trim(),
    });
    this.isLoading = false;
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return true;
    }
    this.clearData();
    if (side().role === 'provider' && topPage?.open) {
      this.showInputField = false;
      thank();
    } else {
      showMessage(t('service_request_placed_successfully_to_admin'), { type: 'success' });
    }
    return true;
  }

  private clearData() {
    this.categoryId = this.serviceName = this.serviceDescription = '';
    this.isChecked = false;
  }
}

/** What the user has suggested so far. */
export class SuggestedServices {
  readonly suggestedServiceList = new Load<readonly SuggestedService[]>();
  private readonly repo = find(SuggestServiceRepo);

  getSuggestedServiceList() {
    return this.suggestedServiceList.from(() =>
      ask(this.repo.getSuggestedServiceList(), under('data', many(SuggestedService))),
    );
  }
}
