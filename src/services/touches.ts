let count = 0;

export const noteTouch = (): void => void (count += 1);

/** Has grown once the user has touched the client again. Touches of a web page may count too. */
export const countTouches = (): number => count;
