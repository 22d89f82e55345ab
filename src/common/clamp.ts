/** The value, or the nearer limit when it lies outside. `most` wins where the limits cross. */
export const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
