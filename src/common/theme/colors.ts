/** The colours that don't follow the company's theme. */

export const Colors = {
  DefaultSystemBackground: 'white',
  DefaultNavigation: '#3F98FF',
  DefaultAction: '#01579B',
  DefaultActionBackground: '#F1FAFF',
  DefaultTint: '#068FFF',
  DefaultButtonBlue: '#0161C8',
  ClaimHeaderAmountBase: '#0161C8',
  ClaimLineAmountBase: '#434E73',
  ClaimInvalid: '#FF4500',
  OrangeRed: '#FF4500',
  Red: '#FF0000',
  OrderedGreen: '#00FA9A',
  PointOrange: '#FFA500',
  DarkGray: '#555555',
  LightGray: '#AAAAAA',
  DefaultGray: '#CCCCCC',
  DarkWhiteSmoke: '#E5E5E5',
  WhiteSmoke: '#F9F9F9',
  SplitLineGray: '#EEEEEE',
  WorkflowApproving: '#00AAF4',
  WorkflowApproved: '#34C579',
  WorkflowRejected: '#EF210F',
  WorkflowModifying: '#FFA500',
  WorkflowApproverBackground: '#EBF4FE',
  WorkflowAgentBackground: '#EAF8EE',
  RuleResultWarning: '#FFB812',
  WarningBackground: '#FDF9E5',
  RuleResultException: '#FA5151',
  RuleResultExceptionBackground: '#FFEDED',
  DefultTextBlack: '#333333',
  DefultTextLightBlack: '#666666',
  DefaultTextGrey: '#999999',
  DefaultTextDarkGray: '#434E73',
  DefaultTextLightGray: '#A9ABB8',
  DefaultBackgroundGray: '#F4F5F7',
  DefaultIconTint: '#E9BB73',
  DefaultIconBackground: '#FFFFFF',
  Gray_238: '#EEEEEE',
} as const;

/**
 * A strong colour and the pale one that goes behind it; the entries of status_identifier below
 * have this shape.
 */
export interface StatusColors {
  primary: string;
  background: string;
}

/**
 * Two other modules read from here, so a change reaches beyond the claim screens' own colours.
 * getMergedTheme hands status_identifier on untouched as `system`, and the type of MergedTheme
 * follows its literal values. getActionColor takes the greys of the negative outlined button from
 * m_claim_content.text.secondary and m_claim_content_invalid.tint. The positive and negative
 * actions under m_claim_content hold the same values as DefaultActionShades, with `background` for
 * its `secondary` and `disable_background` for its `disable_secondary`, but neither is derived
 * from the other.
 */
export const SystemTheme = {
  status_identifier: {
    pending: { primary: '#858CA4', background: '#F0F1F3' },
    processing: { primary: '#3F98FF', background: '#EAF4FF' },
    completed: { primary: '#37B95D', background: '#EBFCF0' },
    failed: { primary: '#FF4200', background: '#FFECE8' },
    warning: { primary: '#FF9800', background: '#FFF3E5' },
  },
  m_claim_content: {
    seperate: '#EEEEEE',
    border: '#F4F4F4',
    shadow: '#F9F9F9',
    content_background: '#FAFAFA',
    text: { primary: '#434E73', secondary: '#777E97', tint: '#C8CAD4' },
    actions: {
      positive: { primary: '#3F98FF', background: '#EAF4FF', disable: '#C9E2FF', disable_background: '#F2F8FF' },
      negative: { primary: '#777E97', background: '#F4F4F8', disable: '#C8CAD4', disable_background: '#F4F4F8' },
      section_tint: { primary: '#3F98FF', background: '#F3F8FF' },
    },
  },
  m_claim_content_invalid: {
    primary: '#7E7E7E',
    tint: '#B7B7B7',
    shadow: '#FEECDE',
    background: '#E6E6E6',
    hint: '#EC8787',
    border: '#D05758',
    text: { primary: '#434E73', secondary: '#777E97', tint: '#FA9E57' },
    actions: { section_tint: { primary: '#FF7C7C' } },
  },
  m_new_design: {
    brand: '1990FF',
    base: { primary: '#1990FF' },
    text: { primary: '#666666', seconary: '#999999', title: '#333333' },
  },
} as const;

/** Cards of time, budget and custom lines, by module kind. */
export const DefaultTheme = {
  m_custom_line_default: {
    basic: { primary: '#7652BE', tint: '#BCAAE2', background: '#F5F1FF' },
    calendar: { primary: '#AC67CA', tint: '#DEBAEC', background: '#F7EFFB' },
    time_leave: { primary: '#7652BE', tint: '#BCAAE2', background: '#F5F1FF' },
    budget_block: { primary: '#87C856', tint: '#AAE187', background: '#EEFAE2' },
  },
} as const;

/**
 * Paler than the rule result colours in Colors: an exception is #FD9292 here and #FA5151 there, a
 * warning #FFBB63 here and #FFB812 there. The two sets are independent, so changing one leaves the
 * other as it is.
 */
export const RuleResultTheme = { exception: '#FD9292', warning: '#FFBB63', hint: '#FFDC57' } as const;
