/** Route parameters of the inbox, decision, audit and route screens, by screen name. */
export interface ApprovalParams {}
