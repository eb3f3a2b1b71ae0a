/** Brings the first field with an error into view, once the errors are drawn. */
export function focusFirstError(form: Element | null) {
  const wrong =
    '[aria-invalid="true"], button[data-invalid], [tabindex][data-invalid], fieldset[data-invalid] input';
  requestAnimationFrame(() => {
    const fields = [...(form?.querySelectorAll<HTMLElement>(wrong) ?? [])];
    // Another tab page beside the shown one is `inert`.
    fields.find((field) => !field.closest('[inert]'))?.focus();
  });
}
