/** Focuses the first field with an error, once the errors are drawn. */
export function focusFirstError(form: Element | null) {
  const wrong =
    '[aria-invalid="true"], button[data-invalid], [tabindex][data-invalid], fieldset[data-invalid] input';
  requestAnimationFrame(() => {
    const fields = [...(form?.querySelectorAll<HTMLElement>(wrong) ?? [])];
    // Skips `inert` fields, which are on a tab that isn't shown.
    fields.find((field) => !field.closest('[inert]'))?.focus();
  });
}
