; Opening an lxu:// address starts the application, or reaches the running one, with the address as the last argument.
!macro customInstall
  WriteRegStr SHELL_CONTEXT "Software\Classes\lxu" "" "URL:lxu"
  WriteRegStr SHELL_CONTEXT "Software\Classes\lxu" "URL Protocol" ""
  WriteRegStr SHELL_CONTEXT "Software\Classes\lxu\DefaultIcon" "" "$INSTDIR\${APP_EXECUTABLE_FILENAME},0"
  WriteRegStr SHELL_CONTEXT "Software\Classes\lxu\shell\open\command" "" '"$INSTDIR\${APP_EXECUTABLE_FILENAME}" "%1"'
!macroend

!macro customUnInstall
  DeleteRegKey SHELL_CONTEXT "Software\Classes\lxu"
!macroend
