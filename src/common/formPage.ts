import { t } from '@/i18n';
import { escapeHtml } from './pageScripts';

export interface FormPage {
  html: string;
  /** For the web view, which refuses a form that goes anywhere but to the web. */
  postsTo: string;
}

const HEAD = '<head><meta name="viewport" content="width=device-width"></head>';
const WAIT_STYLE = 'margin:0; font:12px/42px sans-serif; text-align:center; color:#666';

/** A page that posts the fields to the address as soon as it loads, and stays in sight until the answer comes. */
export function writeFormPage(address: string, fields: readonly [name: string, value: unknown][]): FormPage {
  const inputs = fields.map(
    ([name, value]) => `<input type="hidden" name="${escapeHtml(name)}" value="${escapeHtml(String(value))}">`,
  );
  const form = `<form action="${escapeHtml(address)}" method="post">${inputs.join('')}</form>`;
  // A field named "submit" hides the form's own method.
  const submit = 'HTMLFormElement.prototype.submit.call(document.forms[0]);';
  const wait = `<p style="${WAIT_STYLE}">${escapeHtml(t('HUD.Loading'))}</p>`;
  return { html: `<html>${HEAD}<body onload="${submit}">${form}${wait}</body></html>`, postsTo: address };
}

/** The same, without the fields that are empty, 0 or false. */
export function getFormRequestSource(address: string, fields: object | null | undefined): FormPage {
  const filled = Object.entries(fields ?? {}).filter(([, value]) => value);
  return writeFormPage(address, filled);
}
