/** Route parameters of the claim screen, the line editor and the type pickers, by screen name. */
export interface ClaimParams {}
