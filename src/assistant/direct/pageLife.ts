/**
 * Tells a chat whose scripts got lost on the way: it never speaks to the client, and its page stays as it came. A chat
 * need not speak, so a page in which anything has moved, or may have moved unseen, counts as alive.
 */

/** Runs as each page begins. */
export const REMEMBER_PAGE = `addEventListener('DOMContentLoaded', function () {
  if (!window.pageAsItCame) window.pageAsItCame = document.body.innerHTML;
}); true;`;

/** Runs when the page has spoken. */
export const SHOW_LIFE = 'window.pageAsItCame = true;';

export const IS_LIFELESS = `document.body.innerHTML === window.pageAsItCame &&
  Array.from(document.querySelectorAll('*')).every(function (part) {
    var isTyped = 'defaultValue' in part && part.value !== part.defaultValue;
    return !isTyped && !part.shadowRoot && !/^(iframe|canvas)$/i.test(part.tagName);
  })`;
