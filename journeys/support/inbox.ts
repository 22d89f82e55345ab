import type { App, OpenOptions } from './App';

/** From the home screen, or from a fresh start in the given situation. */
export async function openInbox(app: App, options?: OpenOptions): Promise<void> {
  if (options) await app.open(options);
  await app.id('HOME_static_approve').click();
  await app.id('Segment_item_approving').waitFor();
  await app.idle();
}

export async function openInboxOf(app: App, user: string): Promise<void> {
  await app.switchUser(user);
  await openInbox(app);
}

/** From the inbox to the route of its first document. */
export async function openRoute(app: App): Promise<void> {
  await app.id('Approval_0').click();
  await app.showSection('Approval Process');
}

export const commentBox = (app: App) => app.id('ShortcutInput_input_ApprovalNote');

/** On the comment screen. */
export async function sendComment(app: App, comment: string): Promise<void> {
  await commentBox(app).fill(comment);
  await app.id('ApprovalNote_submit').click();
}

export async function showReviewed(app: App): Promise<void> {
  await app.id('NavigationSwitchControl').click();
  await app.text('Reviewed').click();
}
