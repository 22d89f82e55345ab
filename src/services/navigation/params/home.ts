/** Route parameters of the home, Me and web page screens, by screen name. */
export interface HomeParams {}
