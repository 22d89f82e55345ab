import '@fontsource/roboto/latin-400.css';
import '@fontsource/roboto/latin-500.css';
import '@fontsource/roboto/latin-700.css';

/** A phone has its font from the start: no text may be measured in another one first. */
export const loadFont = () =>
  Promise.allSettled([400, 500, 700].map((weight) => document.fonts.load(`${weight} 14px Roboto`)));
