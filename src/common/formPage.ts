import { escapeHtml } from './pageScripts';

export interface FormPage {
  html: string;
  /** For the web view, which refuses a form that goes anywhere but to the web. */
  postsTo: string;
}

/** A page that posts the fields to the address as soon as it loads. */
export function writeFormPage(address: string, fields: readonly [name: string, value: unknown][]): FormPage {
  const inputs = fields.map(
    ([name, value]) => `<input type="hidden" name="${escapeHtml(name)}" value="${escapeHtml(String(value))}">`,
  );
  const form = `<form action="${escapeHtml(address)}" method="post">${inputs.join('')}</form>`;
  // A field named "submit" hides the form's own method.
  const submit = 'HTMLFormElement.prototype.submit.call(document.forms[0]);';
  return { html: `<html><body onload="${submit}">${form}</body></html>`, postsTo: address };
}

/** The same, without the fields that are empty, 0 or false. */
export function getFormRequestSource(address: string, fields: object | null | undefined): FormPage {
  const filled = Object.entries(fields ?? {}).filter(([, value]) => value);
  return writeFormPage(address, filled);
}
