export { changeCrm, showCrmError } from '#/shared/crm/crm-answer';
