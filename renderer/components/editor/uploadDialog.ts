import { defineStore } from 'pinia'
import { ref } from 'vue'

/** Whether the picture dialog is open: in every editor of the page at once. */
export const useUploadDialog = defineStore('editor', () => {
  const uploadDialog = ref(false)
  const setUploadDialog = (open: boolean) => void (uploadDialog.value = open)
  return { uploadDialog, setUploadDialog }
})
