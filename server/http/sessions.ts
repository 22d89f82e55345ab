import { randomUUID } from 'node:crypto';
import type { Language } from '../language';

export interface Session {
  /** Whose documents and records the session reaches. */
  userId: number;
  /** The delegate who signed in to act for that user. */
  agentId?: number;
  /** The one that the client last asked in. Some forms that it posts name none. */
  language?: Language;
}

export class Sessions {
  private readonly byToken = new Map<string, Session>();

  open(session: Session): string {
    const token = randomUUID();
    this.byToken.set(token, session);
    return token;
  }

  find(token: string | undefined): Session | undefined {
    return token ? this.byToken.get(token.replace(/^Bearer /, '')) : undefined;
  }
}
