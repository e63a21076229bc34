import type { ElInfiniteScroll, ElLoadingDirective } from 'element-plus'

declare module 'vue' {
  interface GlobalDirectives {
    vLoading: typeof ElLoadingDirective
    vInfiniteScroll: typeof ElInfiniteScroll
  }
}
