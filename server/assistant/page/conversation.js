export const knowledge = JSON.parse(document.body.dataset.knowledge);

export const say = (english, chinese) => (knowledge.language === 'zh' ? chinese : english);

export function button(text, onclick) {
  return Object.assign(document.createElement('button'), { textContent: text, onclick });
}

const log = document.querySelector('main');
const showLatest = () => (log.scrollTop = log.scrollHeight);
addEventListener('resize', showLatest);

/** Adds a bubble of texts and buttons to the conversation. */
export function write(...content) {
  const bubble = log.appendChild(document.createElement('p'));
  bubble.append(...content);
  showLatest();
  return bubble;
}

/** Requests that wait for the app's answer, by their ids. */
const waiting = new Map();

export function ask(send) {
  const id = Math.random().toString(36).slice(2);
  return new Promise((resolve) => {
    waiting.set(id, resolve);
    send(id);
  });
}

export function takeAnswer(id, answer) {
  waiting.get(id)?.(answer);
  waiting.delete(id);
}
