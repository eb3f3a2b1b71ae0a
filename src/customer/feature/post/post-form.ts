import { observable, observableRef } from 'mobx';

import { selectedAddressModel } from '#/customer/feature/checkout/booking-address';
import { OneTimeContact, Visit } from '#/customer/feature/checkout/visit';
import type { ChosenAddress } from '#/customer/feature/location/location-controller';
import { ScheduleController } from '#/customer/feature/schedule/schedule-controller';
import { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import type { Writable } from '#/shared/form/draft';
import { as, many, one, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';

import type { NewPost } from './create-post-controller';

const Kept = record({
  service: one(Service),
  description: text,
  instructions: many(text),
  address: one(AddressModel),
  somebodyElse: as('somebodyElse', one(OneTimeContact)),
});

export class PostForm implements Writable {
  @observableRef accessor service: Service | undefined;
  @observable accessor description = '';
  @observableRef accessor instructions: readonly string[] = [];
  readonly schedule = new ScheduleController();
  readonly visit = new Visit(() => selectedAddressModel(savedAddress.read(), this.address));
  /** Address from the stored draft, until `takeRestoredAddress` makes it the chosen one. */
  @observableRef private accessor restored: AddressModel | undefined;
  entry: NewPost | undefined;
  /** Whether the server also keeps an earlier version of this job post. */
  isSecond = false;

  constructor(private readonly chosen: ChosenAddress) {}

  private get address() {
    return this.restored ?? this.chosen.address;
  }

  /** Selects the address that was stored with the form. */
  takeRestoredAddress() {
    if (this.restored) this.chosen.address = this.restored;
    this.restored = undefined;
  }

  get written() {
    const { service, description, instructions, schedule, address, visit } = this;
    return {
      service: service && Service.toJson(service),
      description,
      instructions,
      schedule: schedule.toJson(),
      // Store the address only if the customer has begun to describe the job. Otherwise the next job post
      // would start with this address unnoticed.
      address: description && address && AddressModel.toJson(address),
      somebodyElse: visit.somebodyElse && OneTimeContact.toJson(visit.somebodyElse),
    };
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const { service, description, instructions, address, somebodyElse } = Kept.fromJson(changes);
    this.service = service ?? this.service;
    this.description = description ?? this.description;
    this.instructions = instructions ?? this.instructions;
    this.restored = address ?? this.restored;
    this.visit.somebodyElse = somebodyElse ?? this.visit.somebodyElse;
    if (changes.schedule) this.schedule.restore(changes.schedule);
  }
}
