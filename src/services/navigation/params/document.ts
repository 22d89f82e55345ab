import type { FilterBarResults, Refresh } from '../results';

declare module '../declared' {
  interface Takes {
    /** The opener has put the type into `global_exp_header_type`. */
    ClaimList: { headerTypeId?: number };
  }

  interface Receives {
    MyDocuments: Refresh & FilterBarResults;
    ClaimList: Refresh;
  }
}
