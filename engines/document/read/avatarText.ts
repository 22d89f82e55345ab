const IDEOGRAPH = /[\u3040-\u30ff\u3400-\u9fff]/;
const AVATAR_LENGTH = 2;

/** The initials of the first and last word. Of a Chinese name: the given name, or how a position's name begins. */
export function formatAvatarText(kind: string, name: string | null | undefined): string {
  const words = (name ?? '')
    .replace(/[(（].*?[)）]/g, ' ')
    .split(/\s+/)
    .filter(Boolean);
  const characters = [...words.join('')];
  if (IDEOGRAPH.test(characters[0] ?? '')) {
    return (kind === 'user' ? characters.slice(-AVATAR_LENGTH) : characters.slice(0, AVATAR_LENGTH)).join('');
  }
  const outerWords = words.filter((_, position) => position === 0 || position === words.length - 1);
  return outerWords.map(([initial = '']) => initial.toUpperCase()).join('');
}
