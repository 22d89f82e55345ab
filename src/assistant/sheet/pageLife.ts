/**
 * Tells a page that never came to life. One with anything to read or type in may hold a conversation, so it stays, even
 * if its scripts are lost. The label of a tick box is neither.
 */
export const IS_BLANK = `(function (page) {
  if (page.readyState !== 'complete') return false;
  var fields = 'textarea, iframe, canvas, [contenteditable], input:not([type=hidden]):not([type=checkbox])';
  var text = Array.from(page.querySelectorAll('label')).reduce(function (rest, label) {
    return rest.replace(label.innerText, '');
  }, page.body.innerText);
  return !text.trim() && !page.querySelector(fields) &&
    Array.from(page.querySelectorAll('*')).every(function (part) {
      return !part.shadowRoot && !(part.localName.includes('-') && part.matches(':defined'));
    });
})`;
