/** One page with two lives. Each gives rules: an example, the pattern that it stands for, and what to do. */
import { button, say, write } from './conversation.js';

const { rules } = await import(parent === window ? './alone.js' : './framed.js');

async function hear(sentence) {
  write(sentence).className = 'own';
  const words = sentence.replace(/[.?!。？！]+$/, '');
  for (const { pattern, act } of rules) {
    const match = pattern.exec(words);
    if (match) return act(...match.slice(1).filter(Boolean));
  }
  write(say('I don’t understand that. Try one of the examples.', '我没有听懂，请试试下面的示例。'));
}

document.querySelector('nav').append(...rules.map(({ example }) => button(example, () => hear(example))));

document.querySelector('form').onsubmit = async (event) => {
  event.preventDefault();
  const input = document.querySelector('input');
  const sentence = input.value.trim();
  input.value = '';
  if (sentence) await hear(sentence);
};
