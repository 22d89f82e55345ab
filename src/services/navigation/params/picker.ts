/** Route parameters of the value pickers, by screen name. */
export interface PickerParams {}
