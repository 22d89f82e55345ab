/** A demo company of its own for each test, and people who talk to it over HTTP. */
import type { ApprovalListItem } from '@contract/api/approval';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { SignInAnswer } from '@contract/demo';
import type { ExpenseRecord } from '@contract/expense';
import type { Page } from '@contract/server';
import { onTestFinished } from 'vitest';
import { startServer } from '..';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { DEPARTMENT } from '../company/organisation';
import type { UserName } from '../company/people';
import { USER } from '../company/people';
import type { Fields } from '../http/input';

/**
 * Has no slash in front, as `send` puts paths directly behind the server's `url`.
 */
export const DESK = 'iTallyCraftDesk/api/v1';

/**
 * The date is fixed, so tests do not depend on the day they run; months count from zero, which
 * makes 5 June.
 */
export const meal = (receipt_amount: number, more: ClaimLine = {}): ClaimLine => ({
  type_id: LINE.meal,
  receipt_amount,
  receipt_currency: 'CNY',
  receipt_date: Date.UTC(2025, 5, 2),
  ...more,
});

/**
 * Charges Alice and her department whoever sends it, so a claim for someone else needs those
 * fields in `more`.
 */
export const claimOf = (claim_line: ClaimLine[], more: ClaimHeader = {}): ClaimHeader => ({
  header_type_id: TYPE.dailyClaim,
  description: 'Lunch',
  charge_user: USER.alice,
  charge_department: DEPARTMENT.salesEast,
  branch_id: DEPARTMENT.shanghai,
  claim_line,
  ...more,
});

/**
 * Speaks for one person by the token it was given. Without a token it sends an empty bearer, which
 * is how `nobody` signs the others in.
 */
export class Client {
  constructor(
    readonly url: string,
    readonly token = '',
  ) {}

  /**
   * Resolves for refusals too, so a test can look at the status itself. Without a body,
   * `JSON.stringify` gives undefined and the request goes out with none, as a GET requires.
   */
  send(method: string, path: string, body?: unknown): Promise<Response> {
    const headers = { Authorization: `Bearer ${this.token}`, 'Content-Type': 'application/json' };
    return fetch(this.url + path, { method, headers, body: JSON.stringify(body) });
  }

  /** The body of the answer; a failed one rejects with its status and its text. */
  async body<Body = Fields>(method: string, path: string, body?: unknown): Promise<Body> {
    const answer = await this.send(method, path, body);
    // Status and text end up in one message, so a test can match either, such as "403" or a few
    // words of the refusal.
    if (!answer.ok) throw new Error(`${answer.status} ${await answer.text()}`);
    return answer.json();
  }

  /**
   * For routes that wrap their answer in `data`; the claim header and sign-in routes answer bare
   * and go through `body`.
   */
  async data<Data = Fields>(method: string, path: string, body?: unknown): Promise<Data> {
    return (await this.body<{ data: Data }>(method, path, body)).data;
  }

  /**
   * A claim without a `document_id` is created, one with it is updated. Pass on the answer, not
   * the claim first sent, or a second document comes into being. The status is set last and
   * overrides the claim's own.
   */
  save(claim: ClaimHeader): Promise<ClaimHeader> {
    return this.body(claim.document_id ? 'PUT' : 'POST', `${DESK}/claimheader`, { ...claim, status: 'incomplete' });
  }

  /**
   * Works on a claim that was never saved as well, since it differs from `save` in the status
   * alone.
   */
  submit(claim: ClaimHeader): Promise<ClaimHeader> {
    return this.body(claim.document_id ? 'PUT' : 'POST', `${DESK}/claimheader`, { ...claim, status: 'submitted' });
  }

  open({ document_id }: ClaimHeader): Promise<ClaimHeader> {
    return this.body('GET', `${DESK}/claimheader/new/${document_id}`);
  }

  async documents(preset = 'all'): Promise<ClaimHeader[]> {
    return (await this.data<Page<ClaimHeader>>('POST', 'miniapi/claim/mylist', { preset })).page_info;
  }

  async inbox(query: Fields = {}): Promise<ApprovalListItem[]> {
    const body = { type: 'approving', ...query };
    return (await this.data<Page<ApprovalListItem>>('POST', 'miniapi/claim/approvelist', body)).page_info;
  }

  /** Decides on the first document of the inbox, unless `decision` names a node. */
  async decide(status: string, decision: Fields = {}, document: Fields = {}): Promise<Fields> {
    // With an empty inbox there is no node to name, and the request goes out without a `path_id`.
    const path_id = decision['path_id'] ?? (await this.inbox())[0]?.path_id;
    return this.data('PUT', 'productapi/document/v2/one/approve', {
      ...document,
      workflow: { ...decision, path_id, status },
    });
  }

  /**
   * The defaults ask for pending expenses; fields of `query` replace them.
   */
  async pool(query: Fields = {}): Promise<ExpenseRecord[]> {
    const body = { status: 'pending', giving: 'false', ...query };
    return (await this.data<Page<ExpenseRecord>>('POST', 'productapi/expExpense/find/user', body)).page_info;
  }
}

export async function openCompany(situation = 'empty') {
  const { url, close } = await startServer({ situation });
  // Registered before anyone signs in, so the server closes even if that fails. It needs a running
  // test, so call `openCompany` inside one.
  onTestFinished(close);
  const nobody = new Client(url);
  async function signIn(user_name: UserName, acting_for?: UserName): Promise<Client> {
    const { token } = await nobody.body<SignInAnswer>('POST', 'demo/signIn', { user_name, acting_for });
    return new Client(url, token);
  }
  const [alice, bob, carol, david] = await Promise.all([
    signIn('alice'),
    signIn('bob'),
    signIn('carol'),
    signIn('david'),
  ]);
  return { nobody, signIn, alice, bob, carol, david };
}
