/**
 * Tells a page that never came to life. One that shows anything to read or type in may hold a conversation, also when
 * its scripts are lost: a dead page is the smaller harm.
 */
export const IS_BLANK = `(function (page) {
  var fields = 'textarea, iframe, canvas, [contenteditable], input:not([type=hidden]):not([type=checkbox])';
  return page.readyState === 'complete' && !page.body.innerText.trim() && !page.querySelector(fields) &&
    Array.from(page.querySelectorAll('*')).every(function (part) {
      return !part.shadowRoot && !(part.localName.includes('-') && part.matches(':defined'));
    });
})`;
