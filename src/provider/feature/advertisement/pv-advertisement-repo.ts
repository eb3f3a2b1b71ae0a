/*
 * Builds the requests of the provider's advertisement pages and hands them to the shared API
 * client. Reads, status changes and deletions carry no files, while the methods that submit, edit
 * or re-submit an advertisement send text fields and files together as multipart data. Those three
 * also pass on an upload watch, through which the caller can follow or stop the upload.
 */
import type { UploadWatch } from '#/platform/upload';
import { PvApiClient } from '#/provider/api/api-client';
import { path, withQuery } from '#/shared/api/path';
import type { MultipartBody } from '#/shared/api/request-client';
import { find } from '#/ui/registry';

import type { ListedStatus } from './advertisement-data';

const root = '/api/v1/provider/advertisements';
type Fields = Record<string, string>;
type Files = readonly MultipartBody[];

export class PvAdvertisementRepo {
  private readonly apiClient = find(PvApiClient);

  getAdvertisementList(offset: number, status: ListedStatus) {
    return this.apiClient.getData(withQuery(`${root}/ads-list`, { limit: 10, offset, status }));
  }

  getAdvertisementDetails(id: string) {
    return this.apiClient.getData(root + path`/details/${id}`);
  }

  submitNewAdvertisement(fields: Fields, files: Files, watch: UploadWatch) {
    return this.apiClient.postMultipartData(`${root}/ads-store`, fields, files, watch);
  }

  editAdvertisement(id: string, fields: Fields, files: Files, watch: UploadWatch) {
    // The request goes out through the multipart post, so `_method` names the intended verb in the
    // body. The spread comes last, so a `_method` key in `fields` would replace it.
    const all = { _method: 'put', ...fields };
    return this.apiClient.postMultipartData(root + path`/update/${id}`, all, files, watch);
  }

  reSubmitAdvertisement(id: string, fields: Fields, files: Files, watch: UploadWatch) {
    return this.apiClient.postMultipartData(root + path`/store-re-submit/${id}`, fields, files, watch);
  }

  changeAdvertisementStatus(id: string, status: string, note: string) {
    // The new status is part of the address. Only the note is in the body.
    return this.apiClient.putData(root + path`/status-update/${id}/${status}`, { note });
  }

  deleteAdvertisement(id: string) {
    return this.apiClient.deleteData(root + path`/delete/${id}`);
  }
}
