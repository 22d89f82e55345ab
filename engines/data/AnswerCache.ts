/**
 * Answers by group and question. What is kept is the promise, so a question asked twice at once
 * is sent once, and an answer that was under way when its group was cleared is never stored.
 */
export class AnswerCache {
  private readonly groups = new Map<string, Map<string, Promise<unknown>>>();

  /** The kept answer, or else that of `ask`. A failure is not kept. */
  get<Answer>(group: string, question: string, ask: () => Promise<Answer>): Promise<Answer> {
    const answers = this.answersOf(group);
    const kept = answers.get(question);
    if (kept) return kept as Promise<Answer>;

    const answer = ask();
    answers.set(question, answer);
    answer.catch(() => {
      if (answers.get(question) === answer) answers.delete(question);
    });
    return answer;
  }

  set(group: string, question: string, answer: unknown): void {
    this.answersOf(group).set(question, Promise.resolve(answer));
  }

  clear(group: string): void {
    this.groups.delete(group);
  }

  clearAll(): void {
    this.groups.clear();
  }

  private answersOf(group: string): Map<string, Promise<unknown>> {
    const answers = this.groups.get(group) ?? new Map<string, Promise<unknown>>();
    this.groups.set(group, answers);
    return answers;
  }
}
