let unanswered = 0;

/** A request has ended without telling whether it was carried out. */
export function noteUnanswered(): void {
  unanswered += 1;
}

export const countUnanswered = () => unanswered;
