/** What a controller's action tells its screen. */
export interface ResponseModel {
  isSuccess: boolean;
  message?: string | undefined;
}
