import type { AuditAnswer, FilterBarResults } from '../results';

declare module '../declared' {
  interface Takes {
    /** The opener has put the type into `global_exp_header_type`. */
    ClaimList: { headerTypeId?: number };
  }

  interface Receives {
    MyDocuments: AuditAnswer & FilterBarResults;
    ClaimList: AuditAnswer;
  }
}
