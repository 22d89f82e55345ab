const HTML_ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => HTML_ENTITIES[character] ?? character);
}

/** A page that posts the fields to the address as soon as it loads. Empty fields are left out. */
export function getFormRequestSource(address: string, fields: object | null | undefined): { html: string } {
  const inputs = Object.entries(fields ?? {})
    .filter(([, value]) => value)
    .map(([name, value]) => `<input type="hidden" name="${escapeHtml(name)}" value="${escapeHtml(String(value))}">`);
  const form = `<form action="${escapeHtml(address)}" method="post">${inputs.join('')}</form>`;
  return { html: `<html><body onload="document.forms[0].submit();">${form}</body></html>` };
}
