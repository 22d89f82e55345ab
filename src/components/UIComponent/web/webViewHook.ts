const HOOK = '<script>window.frameElement?.attachWebView?.(window)</script>';

/**
 * In a browser, makes a page report to the web view that shows it before any script of its own runs.
 * That is how the page gets its message channel and the scripts to be injected early.
 */
export function withWebViewHook(html: string): string {
  return html.replace(/^\s*(<!doctype[^>]*>)?/i, (doctype) => doctype + HOOK);
}
