import { observableRef } from 'mobx';

import type { Service } from '#/customer/feature/service/service-model';
import { register } from '#/ui/registry';

/** What a customer asks providers for. */
export class CreatePostController {
  @observableRef accessor selectedService: Service | undefined;

  updateSelectedService(service: Service | undefined) {
    this.selectedService = service;
  }
}

register(CreatePostController, () => new CreatePostController());
