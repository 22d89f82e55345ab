/**
 * Tells a chat whose scripts got lost on the way: its page stays as it came. A living one need not say hello, so a page
 * in which anything has moved, been typed or may have moved unseen holds a conversation.
 */

/** Keeps what a document shows before its scripts draw. To be run as soon as it can be read. */
export const REMEMBER_ARRIVAL = `(function (page) {
  if (!page.asItCame) page.asItCame = page.body.innerHTML;
})`;

/** For a document that has spoken. */
export const SHOW_LIFE = '(function (page) { page.asItCame = true; })';

export const IS_LIFELESS = `(function (page) {
  return page.readyState === 'complete' && page.body.innerHTML === page.asItCame &&
    Array.from(page.querySelectorAll('*')).every(function (part) {
      var isTyped = 'defaultValue' in part && part.value !== part.defaultValue;
      return !isTyped && !part.shadowRoot && !/^(iframe|canvas)$/i.test(part.tagName);
    });
})`;
