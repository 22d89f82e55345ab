/** Everything about the company that changes while a server runs. */
export interface State {
  situation: string;
}

export function emptyState(situation: string): State {
  return { situation };
}
